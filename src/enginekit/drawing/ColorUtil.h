// Colours from levels of 0 to 255, mixing, and the way to hue, saturation and lightness and back.
#pragma once

#include "Common.h"

namespace Zelkin {

struct ColorHSL {
    float h = 0;  // degrees, below 360
    float s = 0;  // 0 to 1
    float l = 0;  // 0 to 1
};

namespace ColorUtil {

inline constexpr Color WHITE_ALPHA_ZERO{1, 1, 1, 0};

// Alpha is taken as it is, from 0 to 1.
constexpr Color GetColor(float r, float g, float b, float a = 1) {
    return {r / 255, g / 255, b / 255, a};
}
constexpr Color GetColor(float v, float a = 1) {
    return GetColor(v, v, v, a);
}

/// The weight is that of `c1`. Each channel is held to 0..1.
Color MixColor(Color c1, Color c2, float weight);

ColorHSL RGBToHSL(Color color);
void RGBToHSL(Color color, float& h, float& s, float& l);
/// Opaque.
Color HSLToRGB(ColorHSL hsl);
Color HSLToRGB(float h, float s, float l);

}  // namespace ColorUtil
}  // namespace Zelkin
