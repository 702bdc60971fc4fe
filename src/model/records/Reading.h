// How every record reads its part of a reply, one line a field:
//
//     Require(json, "id", id);       // a reply without it is malformed
//     Read(json, "heart", heart);    // left as it was when the key is missing or holds an empty text
//
// What is malformed throws, and the fields read before it keep their new values.
#pragma once

#include "Common.h"
#include "model/CheckedPtr.h"

#include <string>
#include <string_view>
#include <vector>

namespace Reading {

// Scalars are read from their text, whatever their kind.
void Take(const Value& value, int& field);
void Take(const Value& value, float& field);
void Take(const Value& value, std::string& field);
/// Only 1 and "1" are true.
void Take(const Value& value, bool& field);

/// Any number is accepted, also one that no member has.
template <class Enum>
requires std::is_enum_v<Enum>
void Take(const Value& value, Enum& field) {
    field = static_cast<Enum>(value.AsInt());
}

// A value of another kind reads as an empty container.
Dict DictOf(const Value& value);
List ListOf(const Value& value);
/// Empty for a text that is not a JSON object.
Dict ParseDict(std::string_view text);

// Records and lists are replaced whole.
template <std::constructible_from<Dict> Record>
void Take(const Value& value, Record& field) {
    field = Record(DictOf(value));
}

template <class Record>
void Take(const Value& value, CheckedPtr<Record>& field) {
    field = MakeChecked<Record>(DictOf(value));
}

template <class Item>
void Take(const Value& value, std::vector<Item>& field) {
    std::vector<Item> items;
    for (const Value& each : ListOf(value)) Take(each, items.emplace_back());
    field = std::move(items);
}

/// True when the key was there.
template <class Field>
bool Read(const Dict& json, std::string_view key, Field& field) {
    if (!json.Has(key)) return false;
    Take(json[key], field);
    return true;
}

template <class Field>
void Require(const Dict& json, std::string_view key, Field& field) {
    Take(json[key], field);
}

template <class Field>
Field ReadOr(const Dict& json, std::string_view key, Field otherwise) {
    Read(json, key, otherwise);
    return otherwise;
}

/// The dictionary under the key; empty when there is none.
Dict Section(const Dict& json, std::string_view key);

/// The pieces of a packed text such as "12:3:1".
List Pieces(std::string_view text, std::string_view separator = ":");

}  // namespace Reading
