// A class lists its fields, and the operations that may be called by name, once:
//
//     static void Describe(auto& d) {
//         Sign::Describe(d);  // the base class's, if it has any
//         d.Field("direction", &SignTurn::direction);
//         d.Operation("PlaySound", &SignTurn::PlaySound);
//     }
//
// Templates, copies, settings, data rows and JSON records all walk that one list.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Errors.h"
#include "engine/base/Value.h"

#include <optional>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {
namespace internal {

template <class Visit>
struct FieldWalker {
    Visit& visit;
    void Field(std::string_view name, auto member) { visit(name, member); }
    void Operation(std::string_view, auto) {}
};

template <class Visit>
struct OperationWalker {
    Visit& visit;
    void Field(std::string_view, auto) {}
    void Operation(std::string_view name, auto method) { visit(name, method); }
};

struct IdleWalker {
    void Field(std::string_view, auto) {}
    void Operation(std::string_view, auto) {}
};

}  // namespace internal

template <class T>
concept Described = requires(internal::IdleWalker& walker) {
    T::Describe(walker);
};

/// Whether T is an instance of a class template: `IsA<T, std::vector>`.
template <class T, template <class...> class Template>
constexpr bool IsA = false;
template <template <class...> class Template, class... Args>
constexpr bool IsA<Template<Args...>, Template> = true;

/// Calls `visit(name, memberPointer)` for each field, in the described order.
template <Described T, class Visit>
void ForEachField(Visit visit) {
    internal::FieldWalker<Visit> walker{visit};
    T::Describe(walker);
}

/// Calls `visit(name, methodPointer)` for each operation.
template <Described T, class Visit>
void ForEachOperation(Visit visit) {
    internal::OperationWalker<Visit> walker{visit};
    T::Describe(walker);
}

/// The types that `ToValue` and `FromValue` know.
template <class T>
concept PlainData =
    std::is_arithmetic_v<T> || std::is_enum_v<T> || std::same_as<T, std::string> || std::same_as<T, Value> ||
    std::same_as<T, List> || std::same_as<T, Dict> || IsA<T, std::vector> || IsA<T, std::optional> || Described<T>;

/// Enumerations become numbers, vectors lists, described records dictionaries.
template <PlainData T>
Value ToValue(const T& data) {
    if constexpr (std::is_enum_v<T>) {
        return static_cast<int>(data);
    } else if constexpr (IsA<T, std::optional>) {
        return data ? ToValue(*data) : Value();
    } else if constexpr (IsA<T, std::vector>) {
        List list;
        for (const typename T::value_type& item : data) list.Add(ToValue(item));
        return list;
    } else if constexpr (Described<T>) {
        Dict dict;
        ForEachField<T>([&](std::string_view name, auto member) { dict.Set(name, ToValue(data.*member)); });
        return dict;
    } else {
        return data;
    }
}

/// The way back; an enumeration may also come by name. Fields that are missing or null keep their defaults, unknown
/// keys are passed over. Throws `FormatError`.
template <PlainData T>
T FromValue(const Value& value) {
    if constexpr (std::same_as<T, Value>) {
        return value;
    } else if constexpr (std::same_as<T, List>) {
        return value.AsList();
    } else if constexpr (std::same_as<T, Dict>) {
        return value.AsDict();
    } else if constexpr (std::same_as<T, std::string>) {
        return value.AsText();
    } else if constexpr (std::same_as<T, bool>) {
        return value.AsFlag();
    } else if constexpr (std::same_as<T, int>) {
        return value.AsInt();
    } else if constexpr (std::is_integral_v<T>) {
        return static_cast<T>(value.AsInt64());
    } else if constexpr (std::same_as<T, float>) {
        return value.AsFloat();
    } else if constexpr (std::same_as<T, double>) {
        return value.AsDouble();
    } else if constexpr (std::is_enum_v<T>) {
        if constexpr (NamedEnum<T>) {
            if (auto member = ParseEnum<T>(value.AsText())) return *member;
        }
        return static_cast<T>(value.AsInt());
    } else if constexpr (IsA<T, std::optional>) {
        return value.isNull() ? T() : FromValue<typename T::value_type>(value);
    } else if constexpr (IsA<T, std::vector>) {
        T items;
        for (const Value& item : value.AsList()) items.push_back(FromValue<typename T::value_type>(item));
        return items;
    } else {
        const Dict& dict = value.AsDict();
        T record{};
        ForEachField<T>([&](std::string_view name, auto member) {
            const Value* found = dict.Find(name);
            if (found && !found->isNull()) record.*member = FromValue<std::decay_t<decltype(record.*member)>>(*found);
        });
        return record;
    }
}

}  // namespace engine
