/*
 * Turns the values of a reply into fields and containers. The scalar conversions let errors
 * through to the caller, while the container helpers answer a value of the wrong kind with an
 * empty container, so that callers can loop without checking.
 */
#include "model/records/Reading.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"

namespace Reading {

void Take(const Value& value, int& field) {
    field = value.AsInt();
}

void Take(const Value& value, float& field) {
    field = value.AsFloat();
}

void Take(const Value& value, std::string& field) {
    field = value.AsText();
}

void Take(const Value& value, bool& field) {
    field = value.AsText() == "1";
}

Dict DictOf(const Value& value) {
    return value.Is<Dict>() ? value.AsDict() : Dict();
}

List ListOf(const Value& value) {
    return value.Is<List>() ? value.AsList() : List();
}

Dict ParseDict(std::string_view text) {
    try {
        // Valid JSON of another kind, such as "[1,2]", ends as an empty dictionary just like a
        // broken text.
        return DictOf(engine::ParseJson(engine::Trim(text)));
    } catch (const engine::FormatError&) {
        return {};
    }
}

Dict Section(const Dict& json, std::string_view key) {
    return json.Has(key) ? DictOf(json[key]) : Dict();
}

List Pieces(std::string_view text, std::string_view separator) {
    List pieces;
    // Pieces stay texts until they are taken: "12:3:1" gives "12", "3" and "1".
    for (std::string& piece : engine::Split(text, separator)) pieces.Add(std::move(piece));
    return pieces;
}

}  // namespace Reading
