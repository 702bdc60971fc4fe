// A colour as it is seen on the screen, with straight alpha; every channel from 0 to 1.
#pragma once

#include <optional>
#include <string_view>

namespace engine {

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    /// "F3E52C" or "F3E52CFF", with or without a leading "#".
    static std::optional<Color> FromHex(std::string_view text);

    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    Color operator+(Color other) const { return {r + other.r, g + other.g, b + other.b, a + other.a}; }
    Color operator-(Color other) const { return {r - other.r, g - other.g, b - other.b, a - other.a}; }
    Color operator*(Color other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    Color operator*(float factor) const { return {r * factor, g * factor, b * factor, a * factor}; }
    bool operator==(const Color&) const = default;
};

inline constexpr Color White{1, 1, 1, 1};
inline constexpr Color Black{0, 0, 0, 1};
inline constexpr Color Transparent{0, 0, 0, 0};

}  // namespace engine
