/*
 * Reads vectors, rotations, number lists and colours from short texts, and cuts texts by
 * characters. `ReadVector` deals with the codes and demands a full vector, then leaves the parts
 * to `ReadOver`, which lays them over a starting vector. The functions in `stringExtensions` parse
 * at each call, while the vector and rotation readers in `Zelkin::StringExtension` look in a table
 * first. Unreadable numbers throw `engine::FormatError` through `Fail`; an unreadable colour
 * becomes transparent.
 */
#include "core/text/stringExtensions.h"

#include "core/collections/LRUCache.h"
#include "core/text/Utf8.h"
#include "engine/base/Errors.h"
#include "engine/base/Session.h"
#include "engine/base/Text.h"

#include <fmt/core.h>

#include <algorithm>

using engine::Quat;
using engine::Vec2;
using engine::Vec3;

namespace {

[[noreturn]] void Fail(std::string_view text, std::string_view expected) {
    throw engine::FormatError(fmt::format("'{}' is no {}", text, expected));
}

template <class Number>
std::vector<Number> ReadList(std::string_view text, std::optional<Number> (*parse)(std::string_view)) {
    std::vector<Number> numbers;
    for (const std::string& part : engine::Split(text, ",")) {
        std::optional<Number> number = parse(part);
        // One bad part rejects the whole list, and the error quotes the full text instead of the
        // part.
        if (!number) Fail(text, "list of numbers");
        numbers.push_back(*number);
    }
    return numbers;
}

/// Every part that the text has replaces that component.
template <class Vector>
Vector ReadOver(Vector vector, std::string_view text) {
    std::string_view rest = text;
    // Ends with the vector or the text, whichever is shorter: ",5" over (1, 2, 3) gives (1, 5, 3),
    // and a fourth part is not looked at.
    for (int axis = 0; axis < Vector::length() && !rest.empty(); ++axis) {
        std::string_view part = rest.substr(0, rest.find(','));
        // Drops the part and its comma; the last part may have none, hence the minimum.
        rest.remove_prefix(std::min(part.size() + 1, rest.size()));
        std::optional<float> number = part.empty() ? vector[axis] : engine::ParseFloat(part);
        if (!number) Fail(text, "vector");
        vector[axis] = *number;
    }
    return vector;
}

bool IsZeroCode(std::string_view text) {
    return text.empty() || text == "0";
}

bool IsTurnCode(std::string_view text) {
    return text == "1" || text == "2" || text == "3";
}

template <class Vector>
Vector ReadVector(std::string_view text) {
    Vector vector(0);
    // A code counts quarter turns about y: "2" gives (0, 180, 0).
    if (IsTurnCode(text)) vector.y = static_cast<float>(90 * (text[0] - '0'));
    if (IsTurnCode(text) || IsZeroCode(text)) return vector;
    // Without a code each component needs its place, though the place may be empty: ",5," gives
    // (0, 5, 0), but "1,2" is refused for a `Vec3`.
    if (std::ranges::count(text, ',') + 1 < Vector::length()) Fail(text, "vector");
    return ReadOver(vector, text);
}

template <class Result>
struct Lookup : Zelkin::LRUCache<std::string, Result> {
    Lookup() : Zelkin::LRUCache<std::string, Result>(100) {}
};

/// For texts in which codes count. They are not stored, but "2" may be there from a read with defaults.
template <class Result>
Result ReadCached(std::string_view text, Result (*read)(std::string_view)) {
    // There is a table for each result type, so a `Vec3` and a `Quat` read from the same text do
    // not meet.
    auto& lookup = engine::PerSession<Lookup<Result>>();
    const std::string key(text);
    if (IsZeroCode(text)) return read(text);
    if (lookup.Has(key)) return lookup.Get(key);
    // `read` runs before `Add`, so a text that makes it throw is not stored.
    return IsTurnCode(text) ? read(text) : lookup.Add(key, read(text));
}

template <class Vector>
Vector ReadCachedOver(Vector default_, std::string_view text) {
    auto& lookup = engine::PerSession<Lookup<Vector>>();
    const std::string key(text);
    // An empty text gives the default back and leaves the table as it is.
    if (text.empty()) return default_;
    return lookup.Has(key) ? lookup.Get(key) : lookup.Add(key, ReadOver(default_, text));
}

constexpr std::pair<std::string_view, std::string_view> ColorNames[] = {
    {"aqua", "00FFFF"},      {"black", "000000"},   {"blue", "0000FF"},    {"brown", "A52A2A"},  {"cyan", "00FFFF"},
    {"darkblue", "00008B"},  {"fuchsia", "FF00FF"}, {"gray", "808080"},    {"green", "008000"},  {"grey", "808080"},
    {"lightblue", "ADD8E6"}, {"lime", "00FF00"},    {"magenta", "FF00FF"}, {"maroon", "800000"}, {"navy", "000080"},
    {"olive", "808000"},     {"orange", "FFA500"},  {"purple", "800080"},  {"red", "FF0000"},    {"silver", "C0C0C0"},
    {"teal", "008080"},      {"white", "FFFFFF"},   {"yellow", "FFFF00"}};

/// Empty when the text is neither a name nor begins with "#".
std::string HexOfColor(std::string_view text) {
    for (auto [name, hex] : ColorNames) {
        // Setting the bit that tells "a" from "A" makes the comparison blind to case: "Red" finds
        // "red".
        if (std::ranges::equal(text, name, {}, [](char letter) { return letter | ('a' - 'A'); }))
            return std::string(hex);
    }
    if (!text.starts_with('#')) return "";
    std::string hex = "#";
    // Up to four digits are the short form, in which each one is doubled: "#F80" becomes
    // "#FF8800". Longer codes are copied as they are.
    for (char digit : text.substr(1)) hex.append(text.size() <= 5 ? 2 : 1, digit);
    return hex;
}

size_t Magnitude(int length) {
    // Widened first, since the lowest `int` has no positive counterpart. A length of −3 counts as
    // 3.
    return std::abs(std::int64_t{length});
}

}  // namespace

namespace stringExtensions {

Vec3 ToVector3(std::string_view text) {
    return ReadVector<Vec3>(text);
}

Vec3 ToVector3(std::string_view text, Vec3 default_) {
    return ReadOver(default_, text);
}

Quat ToQuaternion(std::string_view text) {
    return engine::FromEuler(ToVector3(text));
}

std::vector<float> ToFloatArray(std::string_view text) {
    return ReadList(text, engine::ParseFloat);
}

std::vector<int> ToIntArray(std::string_view text) {
    // A comma decides the reading: "12,3" gives 12 and 3, while "123" gives 1, 2 and 3. An empty
    // text gives no numbers.
    if (text.find(',') != text.npos) return ReadList(text, engine::ParseInt);
    std::vector<int> digits;
    for (char digit : text) {
        if (digit < '0' || digit > '9') Fail(text, "row of digits");
        digits.push_back(digit - '0');
    }
    return digits;
}

}  // namespace stringExtensions

namespace Zelkin::StringExtension {

Vec3 ToVector3(std::string_view text) {
    return ReadCached(text, ReadVector<Vec3>);
}

Vec3 ToVector3(std::string_view text, Vec3 default_) {
    return ReadCachedOver(default_, text);
}

Vec2 ToVector2(std::string_view text) {
    return ReadCached(text, ReadVector<Vec2>);
}

Vec2 ToVector2(std::string_view text, Vec2 default_) {
    return ReadCachedOver(default_, text);
}

Quat ToQuaternion(std::string_view text) {
    return ReadCached(text, stringExtensions::ToQuaternion);
}

engine::Color ToColor(std::string_view text) {
    return engine::Color::FromHex(HexOfColor(text)).value_or(engine::Transparent);
}

std::string Left(std::string_view str, int length) {
    // The cut falls on the start of a character, so one of several bytes is not split.
    return std::string(str.substr(0, Utf8::Offset(str, Magnitude(length))));
}

std::string Right(std::string_view str, int length) {
    size_t all = Utf8::Length(str);
    // The minimum keeps the unsigned difference from wrapping; a length beyond the text gives all
    // of it.
    return std::string(str.substr(Utf8::Offset(str, all - std::min(all, Magnitude(length)))));
}

std::string EnsureNotStartWith(std::string_view str, std::string_view start) {
    // Takes off one occurrence at most: "aab" without "a" is "ab".
    return std::string(str.substr(str.starts_with(start) ? start.size() : 0));
}

}  // namespace Zelkin::StringExtension
