// Reads a member of a described object by its name. A field is what `Describe` lists as one; a property is a listed
// operation that takes nothing and gives a value. Pointers and `Ref`s are followed.
#pragma once

#include "core/values/PropertyExceptions.h"
#include "core/values/ReflectionUtil.h"
#include "engine/base/Describe.h"
#include "engine/base/Text.h"

#include <fmt/core.h>

#include <optional>

namespace Zelkin {

namespace ObjectExtension {

template <class T>
constexpr bool IsNumbericType() {
    return std::is_arithmetic_v<T> && !std::same_as<T, bool> && !std::same_as<T, char>;
}

template <class T>
constexpr bool IsNumbericType(const T&) {
    return IsNumbericType<T>();
}

inline bool IsNumbericType(const engine::Value& obj) {
    if (obj.isNull()) throw engine::MissingObject("nothing has no type");
    return std::visit([]<class T>(const T&) { return IsNumbericType<T>(); }, obj.data());
}

namespace internal {

enum class Kinds { fields, properties, both };

template <class Error>
[[noreturn]] void Fail(std::string_view what, std::string_view name, const std::type_info& type) {
    throw Error(fmt::format("Couldn't find {} with the name of '{}' inside of the object '{}'", what, name,
                            engine::Split(engine::ClassName(type), ".").back()));
}

template <class T, class Member>
T Cast(const Member& member) {
    if constexpr (std::same_as<T, Member> || (std::is_class_v<T> && std::convertible_to<Member, T>)) {
        return member;
    } else {
        throw InvalidCastException(
            fmt::format("a {} is no {}", engine::ClassName(typeid(Member)), engine::ClassName(typeid(T))));
    }
}

/// What `read` makes of the member of that name; fields come before properties.
template <class T, class Owner>
T ReadMember(const Owner& obj, std::string_view name, Kinds kinds, auto read) {
    if constexpr (requires { *obj; }) {
        if (!obj) throw engine::MissingObject(fmt::format("nothing has no member '{}'", name));
        return ReadMember<T>(*obj, name, kinds, read);
    } else {
        std::optional<T> result;
        if constexpr (engine::Described<Owner>) {
            engine::ForEachField<Owner>([&](std::string_view each, auto field) {
                if (!result && each == name && kinds != Kinds::properties) result.emplace(read(obj.*field));
            });
            engine::ForEachOperation<Owner>([&](std::string_view each, auto getter) {
                if constexpr (requires { std::optional((obj.*getter)()); }) {
                    if (!result && each == name && kinds != Kinds::fields) result.emplace(read((obj.*getter)()));
                }
            });
        }
        if (result) return *result;
        if (kinds == Kinds::fields) Fail<FieldNotFoundException>("a field", name, typeid(Owner));
        if (kinds == Kinds::properties) Fail<PropertyNotFoundException>("a property", name, typeid(Owner));
        Fail<PropertyOrFieldNotFoundException>("a filed nor a property", name, typeid(Owner));
    }
}

template <class T>
T GetMember(const auto& obj, std::string_view name, Kinds kinds) {
    return ReadMember<T>(obj, name, kinds, [](const auto& member) { return Cast<T>(member); });
}

}  // namespace internal

// A member that is no T throws `InvalidCastException`.

template <class T>
T GetField(const auto& obj, std::string_view name) {
    return internal::GetMember<T>(obj, name, internal::Kinds::fields);
}

template <class T>
T GetProperty(const auto& obj, std::string_view name) {
    return internal::GetMember<T>(obj, name, internal::Kinds::properties);
}

template <class T>
T GetFieldOrProperty(const auto& obj, std::string_view name) {
    return internal::GetMember<T>(obj, name, internal::Kinds::both);
}

/// By a path such as "car.wheel.size".
template <class T>
T GetNestedObject(const auto& obj, std::string_view path) {
    size_t dot = path.find('.');
    if (dot == path.npos) return GetFieldOrProperty<T>(obj, path);
    auto descend = [&](const auto& member) -> T { return GetNestedObject<T>(member, path.substr(dot + 1)); };
    return internal::ReadMember<T>(obj, path.substr(0, dot), internal::Kinds::both, descend);
}

}  // namespace ObjectExtension
}  // namespace Zelkin
