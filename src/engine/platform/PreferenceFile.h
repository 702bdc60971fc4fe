// The text in which preferences are kept: a line of kind, key and value for each, separated by tabs, and a last line
// "end". Every line stands alone, so damage costs only the lines it touches.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace engine::PreferenceFile {

using Entry = std::variant<int, float, std::string>;
using Entries = std::map<std::string, Entry, std::less<>>;

std::string Print(const Entries& entries);

/// Adds whatever can be read to `entries`. False when the text is damaged or cut short.
bool Parse(std::string_view text, Entries& entries);

}  // namespace engine::PreferenceFile
