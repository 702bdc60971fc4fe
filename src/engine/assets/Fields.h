// How a described field is read from a content file and how it is copied with its object.
//
//     flag, number, text        true, 1.5, Hello          enumeration    its name
//     Vec2, Vec3, Vec4, Rect    [1, 2, 3], or 2 for all   Quat           Euler angles
//     Color                     FFC83D, FFC83D80          vector, map    a list, a map
//     described record          a map of its fields       optional       its value, or nothing
//     Ref<Object>, Ref<Class>   the name or path of the nearest such object, ".", "..", or "template:Path"
//     shared_ptr<Asset>         whatever `static shared_ptr<Asset> Asset::FromNode(const Node&)` takes
//
// Any other type brings `void ReadFrom(const Node&, const Reading&)`, and `CopyFrom(const T&, const Copying&)` when
// assignment will not do.
#pragma once

#include "engine/assets/Node.h"
#include "engine/base/Describe.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/math/Color.h"
#include "engine/math/Shapes.h"

#include <fmt/core.h>

#include <map>
#include <unordered_map>
#include <utility>

namespace engine {

class Object;

struct Reading {
    Object* owner = nullptr;  // references are looked for from here; none in a settings file
};

using Copies = std::unordered_map<Id, Tracked*>;  // by the id of the original

struct Copying {
    Object& owner;  // of the copy
    const Copies& copies;
};

namespace internal {

void ReadPlain(bool& field, const Node& node);
void ReadPlain(std::string& field, const Node& node);
void ReadPlain(Value& field, const Node& node);
void ReadPlain(Vec2& field, const Node& node);
void ReadPlain(Vec3& field, const Node& node);
void ReadPlain(Vec4& field, const Node& node);
void ReadPlain(Quat& field, const Node& node);
void ReadPlain(Rect& field, const Node& node);
void ReadPlain(Color& field, const Node& node);
int ReadEnum(const Node& node, const std::vector<EnumMember>& members);
Object& ReadLink(const Node& node, const Reading& reading);
Object* FindNamesake(const Object& owner, std::string_view name);

/// The object itself, or its component of that class. Defined with `Object`.
template <class T>
Ref<T> LinkTo(Object& object);

template <class T>
void ReadReference(Ref<T>& field, const Node& node, const Reading& reading) {
    if (node.isEmpty()) return;
    field = LinkTo<T>(ReadLink(node, reading));
    if (!field) node.Fail(fmt::format("'{}' has no {}", node.text, ClassName(typeid(T))));
}

}  // namespace internal

template <Described T>
void ReadRecord(T& record, const Node& node, const Reading& reading = {});

/// Throws `ContentError`.
template <class T>
void ReadField(T& field, const Node& node, const Reading& reading = {}) {
    if constexpr (requires { field.ReadFrom(node, reading); }) {
        field.ReadFrom(node, reading);
    } else if constexpr (requires { internal::ReadPlain(field, node); }) {
        internal::ReadPlain(field, node);
    } else if constexpr (std::is_integral_v<T>) {
        if (!std::in_range<T>(node.AsInteger())) node.Fail(fmt::format("{} is out of range", node.text));
        field = static_cast<T>(node.AsInteger());
    } else if constexpr (std::is_floating_point_v<T>) {
        field = static_cast<T>(node.AsNumber());
    } else if constexpr (NamedEnum<T>) {
        field = static_cast<T>(internal::ReadEnum(node, EnumMembers<T>()));
    } else if constexpr (std::is_enum_v<T>) {
        field = static_cast<T>(node.AsInteger());
    } else if constexpr (IsA<T, Ref>) {
        internal::ReadReference(field, node, reading);
    } else if constexpr (IsA<T, std::shared_ptr>) {
        field = node.isEmpty() ? nullptr : T::element_type::FromNode(node);
    } else if constexpr (IsA<T, std::optional>) {
        field.reset();
        if (!node.isEmpty()) ReadField(field.emplace(), node, reading);
    } else if constexpr (IsA<T, std::vector>) {
        T items;
        for (const Node& item : node.AsList()) ReadField(items.emplace_back(), item, reading);
        field = std::move(items);
    } else if constexpr (IsA<T, std::map>) {
        for (const Node& entry : node.AsMap()) {  // like the fields of a record, each entry fails alone
            auto [place, isNew] = field.try_emplace(entry.key);
            auto& item = place->second;
            if (!ReportingMistakes([&] { ReadField(item, entry, reading); }) && isNew) field.erase(place);
        }
    } else {
        ReadRecord(field, node, reading);
    }
}

template <class T>
T ReadAs(const Node& node) {
    T value{};
    ReadField(value, node);
    return value;
}

/// A mistake in one field is logged, and the others are read all the same.
template <Described T>
void ReadRecord(T& record, const Node& node, const Reading& reading) {
    for (const Node& entry : node.AsMap()) {
        bool known = false;
        ForEachField<T>([&](std::string_view name, auto member) {
            if (name != entry.key) return;
            known = true;
            ReportingMistakes([&] { ReadField(record.*member, entry, reading); });
        });
        if (!known) entry.Report(fmt::format("{} has no field '{}'", ClassName(typeid(T)), entry.key));
    }
}

template <class T>
void CopyField(T& to, const T& from, const Copying& copying) {
    if constexpr (requires { to.CopyFrom(from, copying); }) {
        to.CopyFrom(from, copying);
    } else if constexpr (IsA<T, Ref>) {
        auto copy = copying.copies.find(from.id());
        to = copy == copying.copies.end() ? from : T(dynamic_cast<decltype(from.get())>(copy->second));
    } else if constexpr (IsA<T, std::vector>) {
        to.resize(from.size());
        for (size_t i = 0; i < from.size(); ++i) CopyField(to[i], from[i], copying);
    } else if constexpr (IsA<T, std::optional>) {
        to.reset();
        if (from) CopyField(to.emplace(), *from, copying);
    } else if constexpr (IsA<T, std::map>) {
        to.clear();
        for (const auto& [key, item] : from) CopyField(to[key], item, copying);
    } else if constexpr (Described<T>) {
        ForEachField<T>([&](std::string_view, auto member) { CopyField(to.*member, from.*member, copying); });
    } else {
        to = from;
    }
}

}  // namespace engine
