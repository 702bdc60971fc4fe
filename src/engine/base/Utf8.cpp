/*
 * Converts between UTF-8 and code points; malformed input is decoded to U+FFFD instead of being
 * reported.
 */
#include "engine/base/Utf8.h"

#include <bit>

namespace engine {

std::u32string DecodeUtf8(std::string_view text) {
    constexpr char32_t replacement = 0xFFFD;
    constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000};  // by length: anything below has a shorter form
    std::u32string characters;
    for (size_t at = 0; at < text.size();) {
        auto lead = static_cast<unsigned char>(text[at++]);
        // The leading one bits give the sequence length: 0 for ASCII, 1 for a stray continuation
        // byte. For C3 A9 it is 2, and the bits 3 and 0x29 join to 0xE9.
        int length = std::countl_one(lead), read = 1;
        char32_t character = lead & (0x7F >> length);
        // A byte that doesn't continue the sequence is left unread and starts the next character.
        for (; read < length && at < text.size() && (text[at] & 0xC0) == 0x80; ++read) {
            character = character << 6 | (text[at++] & 0x3F);
        }
        bool isWhole = length >= 2 && length <= 4 && read == length && character >= least[length];
        // Surrogates are not characters by themselves.
        bool isCharacter = character <= 0x10FFFF && (character < 0xD800 || character > 0xDFFF);
        characters += length == 0 || (isWhole && isCharacter) ? character : replacement;
    }
    return characters;
}

std::string EncodeUtf8(std::u32string_view text) {
    constexpr unsigned char leads[] = {0, 0xC0, 0xE0, 0xF0};
    std::string bytes;
    for (char32_t character : text) {
        // Counts continuation bytes: 0x20AC needs two and becomes E2 82 AC.
        int more = (character >= 0x80) + (character >= 0x800) + (character >= 0x10000);
        bytes += static_cast<char>(leads[more] | character >> 6 * more);
        while (more-- > 0) bytes += static_cast<char>(0x80 | (character >> 6 * more & 0x3F));
    }
    return bytes;
}

}  // namespace engine
