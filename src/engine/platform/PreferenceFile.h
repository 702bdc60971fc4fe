// The text in which preferences are kept: a line of kind, key and value for each, separated by tabs, and a last line
// "end". Every line stands alone, so damage costs only the lines it touches.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>

namespace engine::PreferenceFile {

using Entry = std::variant<int, float, std::string>;

/// Lets a key be looked up without a copy of it.
struct KeyHash : std::hash<std::string_view> {
    using is_transparent = void;
};
using Entries = std::unordered_map<std::string, Entry, KeyHash, std::equal_to<>>;

/// In the order of the keys.
std::string Print(const Entries& entries);

/// Adds whatever can be read to `entries`. False when the text is damaged or cut short.
bool Parse(std::string_view text, Entries& entries);

}  // namespace engine::PreferenceFile
