#include "enginekit/drawing/ColorUtil.h"

#include <algorithm>
#include <cmath>

namespace Zelkin::ColorUtil {

using engine::Clamp01;

Color MixColor(Color c1, Color c2, float weight) {
    auto [r, g, b, a] = c1 * weight + c2 * (1 - weight);
    return {Clamp01(r), Clamp01(g), Clamp01(b), Clamp01(a)};
}

ColorHSL RGBToHSL(Color color) {
    auto [r, g, b, a] = color;
    auto [min, max] = std::minmax({r, g, b});
    float l = (max + min) / 2, spread = max - min;
    if (spread == 0) return {0, 0, l};
    float sector = r == max ? (g - b) / spread : g == max ? (b - r) / spread + 2 : (r - g) / spread + 4;
    return {engine::Repeat(sector * 60, 360), spread / (l < 0.5f ? max + min : 2 - max - min), l};
}

void RGBToHSL(Color color, float& h, float& s, float& l) {
    ColorHSL hsl = RGBToHSL(color);
    h = hsl.h;
    s = hsl.s;
    l = hsl.l;
}

Color HSLToRGB(ColorHSL hsl) {
    return HSLToRGB(hsl.h, hsl.s, hsl.l);
}

Color HSLToRGB(float h, float s, float l) {
    if (s == 0) return {l, l, l, 1};
    float high = l < 0.5f ? l * (1 + s) : l + s - l * s;
    float low = 2 * l - high;
    auto channel = [&](float turn) {
        if (turn < 1 / 6.f) return low + (high - low) * 6 * turn;
        if (turn < 1 / 2.f) return high;
        return turn < 2 / 3.f ? low + (high - low) * 6 * (2 / 3.f - turn) : low;
    };
    float turn = h / 360;
    return {channel(std::fmod(turn + 1 / 3.f, 1.f)), channel(turn), channel(std::fmod(turn + 2 / 3.f, 1.f)), 1};
}

}  // namespace Zelkin::ColorUtil
