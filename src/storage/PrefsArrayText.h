// The three forms in which `EncryptedPrefs` stores an array as a text. Each begins with a byte for the kind of element.
// Decoding what does not fit throws `FormatError`.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Zelkin::PrefsArrayText {

/// Base64 of the type and of four bytes a word, lowest first.
struct Words {
    std::uint8_t type;
    std::vector<std::uint32_t> words;
};
std::string Encode(const Words& array);
Words DecodeWords(std::string_view text, size_t wordsPerElement);

/// Base64 of the type, the count as a word, and one bit a flag, lowest first.
std::string Encode(std::uint8_t type, const std::vector<bool>& flags);
std::vector<bool> DecodeFlags(std::string_view text);

/// Base64 of the type and of one byte for each text's length in UTF-16 units, then "|" and the texts themselves.
/// Throws `std::length_error` for a text that is too long for its byte.
std::string Encode(std::uint8_t type, const std::vector<std::string>& texts);
std::vector<std::string> DecodeTexts(std::string_view text);

}  // namespace Zelkin::PrefsArrayText
