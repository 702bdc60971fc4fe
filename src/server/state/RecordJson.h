// The compact JSON in which the player's records are stored. Every request writes all of it, so it goes straight from
// the records' `Describe` into the text, with no tree between.
#pragma once

#include "engine/base/Describe.h"
#include "engine/base/Json.h"
#include "server/state/StageResults.h"

#include <charconv>

namespace RecordJson {

/// Every member and item is written with a comma behind it; the last comma makes way for the bracket.
inline void Close(std::string& json, char bracket) {
    if (json.back() == ',') json.pop_back();
    json += bracket;
}

template <class T>
void Append(std::string& json, const T& data) {
    if constexpr (std::same_as<T, bool>) {
        json += data ? "true" : "false";
    } else if constexpr (std::same_as<T, int> || std::is_enum_v<T>) {
        char digits[12];
        json.append(digits, std::to_chars(digits, std::end(digits), static_cast<int>(data)).ptr - digits);
    } else if constexpr (std::same_as<T, std::string>) {
        engine::AppendJsonText(json, data);
    } else if constexpr (engine::IsA<T, std::vector>) {
        json += '[';
        for (const auto& item : data) {
            Append(json, item);
            json += ',';
        }
        Close(json, ']');
    } else {
        const auto member = [&](std::string_view name, const auto& value) {
            json += '"';
            json += name;
            json += '"';
            json += ':';
            Append(json, value);
            json += ',';
        };
        json += '{';
        if constexpr (engine::IsA<T, ResultMap>) {
            for (const auto& [id, result] : data) member(std::to_string(id), result);
        } else {
            engine::ForEachField<T>([&](std::string_view name, auto field) { member(name, data.*field); });
        }
        Close(json, '}');
    }
}

std::string Write(const auto& record) {
    std::string json;
    Append(json, record);
    return json;
}

/// Members that are missing keep the values of an empty record. Throws `FormatError`.
template <class T>
T Read(std::string_view json) {
    const Value tree = engine::ParseJson(json);
    if constexpr (engine::IsA<T, ResultMap>) {
        T results;
        for (const auto& [id, stored] : tree.AsDict()) {
            Dict present;
            for (const auto& [name, value] : stored.AsDict()) {
                if (stored.AsDict().Has(name)) present.Set(name, value);
            }
            results[Value(id).AsInt()] = engine::FromValue<typename T::Entry::second_type>(present);
        }
        return results;
    } else {
        return engine::FromValue<T>(tree);
    }
}

}  // namespace RecordJson
