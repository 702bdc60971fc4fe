// What the engine knows of a component class, all of it worked out from the class's `Describe`.
//
// A reference field that its template leaves unset is linked to the object below that bears the field's name. When
// there is none, a class may supply one: `static Ref<Object> MakeMissingLink(Object& owner, name, type_info)`.
#pragma once

#include "engine/assets/Fields.h"
#include "engine/base/Text.h"
#include "engine/object/Argument.h"
#include "engine/object/Component.h"

#include <memory>
#include <string>

namespace engine {

struct ComponentClass {
    std::string name;  // as templates spell it
    bool hasFrameStep;
    bool hasLateStep;

    std::unique_ptr<Component> (*create)();
    void (*read)(Component&, const Node& fields);
    void (*copy)(Component& to, const Component& from, const Copying&);
    bool (*hasOperation)(std::string_view name);
    void (*call)(Component&, std::string_view operation, const Argument&);
};

namespace internal {

template <class T, class Owner, class Result>
void CallWith(T& component, Result (Owner::*method)(), const Argument&) {
    (component.*method)();
}

template <class T, class Owner, class Result, class Parameter>
void CallWith(T& component, Result (Owner::*method)(Parameter), const Argument& argument) {
    (component.*method)(argument.As<std::decay_t<Parameter>>());
}

template <class T>
struct ClassFunctions {
    static std::unique_ptr<Component> Create() { return std::make_unique<T>(); }

    static void Read(Component& component, const Node& fields) {
        T& self = static_cast<T&>(component);
        ReadRecord(self, fields, Reading{&component.object()});
        ForEachField<T>([&](std::string_view name, auto member) {
            if (!fields.Find(name)) LinkByName(self, name, self.*member);
        });
    }

    static void LinkByName(T&, std::string_view, auto&) {}

    template <class Target>
    static void LinkByName(T& self, std::string_view name, Ref<Target>& field) {
        Object& owner = self.Component::object();
        if (Object* namesake = FindNamesake(owner, name)) field = LinkTo<Target>(*namesake);
        if constexpr (requires { T::MakeMissingLink(owner, name, typeid(Target)); }) {
            if (field) return;
            if (auto made = T::MakeMissingLink(owner, name, typeid(Target))) field = LinkTo<Target>(*made);
        }
    }

    static void Copy(Component& to, const Component& from, const Copying& copying) {
        ForEachField<T>([&](std::string_view, auto member) {
            CopyField(static_cast<T&>(to).*member, static_cast<const T&>(from).*member, copying);
        });
    }

    static bool HasOperation(std::string_view wanted) {
        bool found = false;
        ForEachOperation<T>([&](std::string_view name, auto) { found |= name == wanted; });
        return found;
    }

    static void Call(Component& component, std::string_view wanted, const Argument& argument) {
        bool called = false;  // a class may list its base's operation again
        ForEachOperation<T>([&](std::string_view name, auto method) {
            if (name == wanted && !std::exchange(called, true)) CallWith(static_cast<T&>(component), method, argument);
        });
    }
};

template <class Hook>
concept Inherited = std::same_as<Hook, void (Component::*)()>;

void Register(const ComponentClass& type);

}  // namespace internal

template <std::derived_from<Component> T>
const ComponentClass& ClassOf() {
    using Functions = internal::ClassFunctions<T>;
    constexpr bool lacksFrameStep = requires {
        requires internal::Inherited<decltype(&T::OnFrame)>;
    };
    constexpr bool lacksLateStep = requires {
        requires internal::Inherited<decltype(&T::OnLateFrame)>;
    };
    static const ComponentClass type{ClassName(typeid(T)), !lacksFrameStep, !lacksLateStep,          Functions::Create,
                                     Functions::Read,      Functions::Copy, Functions::HasOperation, Functions::Call};
    return type;
}

/// Lets templates name these classes, for the rest of the session. Adding a component in code needs no registration.
template <class... Classes>
void RegisterComponents() {
    (internal::Register(ClassOf<Classes>()), ...);
}

/// Null when no class of that name is registered. The engine's own always are.
const ComponentClass* FindComponentClass(std::string_view name);

}  // namespace engine
