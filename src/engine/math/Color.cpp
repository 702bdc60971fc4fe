/*
 * Reads a colour from six or eight hexadecimal digits, packed into 32 bits with red highest.
 */
#include "engine/math/Color.h"

#include <charconv>
#include <cstdint>

namespace engine {

std::optional<Color> Color::FromHex(std::string_view text) {
    if (text.starts_with('#')) text.remove_prefix(1);
    if (text.size() != 6 && text.size() != 8) return std::nullopt;

    std::uint32_t bits = 0;
    const char* end = text.data() + text.size();
    // Parsing stops at the first character that is no digit, so "12345G" is refused here.
    if (std::from_chars(text.data(), end, bits, 16).ptr != end) return std::nullopt;
    // Six digits become opaque: F3E52C turns into F3E52CFF, whose red is 243 / 255.
    if (text.size() == 6) bits = bits << 8 | 0xFF;

    auto channel = [bits](int shift) { return (bits >> shift & 0xFF) / 255.f; };
    return Color{channel(24), channel(16), channel(8), channel(0)};
}

}  // namespace engine
