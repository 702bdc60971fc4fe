// Texts counted and cut by characters instead of bytes.
#pragma once

#include <string>
#include <string_view>

namespace Utf8 {

size_t Length(std::string_view text);

/// The byte at which the character of that index begins; the size of the text when there are fewer.
size_t Offset(std::string_view text, size_t characters);

/// With U+FFFD in place of whatever is no well-formed character.
std::string Repaired(std::string bytes);

}  // namespace Utf8
