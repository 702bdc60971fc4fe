// Shifts every channel of a colour by the same amount. (The game's `ColorExtensions` go a share of the way instead.)
#pragma once

#include "Common.h"

#include <algorithm>

namespace Zelkin::ColorExtension {

inline Color Darken(Color c, float rate = 0.2f) {
    return {std::max(0.f, c.r - rate), std::max(0.f, c.g - rate), std::max(0.f, c.b - rate), c.a};
}

inline Color Lighten(Color c, float rate = 0.2f) {
    return {std::min(1.f, c.r + rate), std::min(1.f, c.g + rate), std::min(1.f, c.b + rate), c.a};
}

inline Color WithA(Color c, float alpha) {
    return c.WithAlpha(alpha);
}

}  // namespace Zelkin::ColorExtension
