// Moves a colour a fraction of the way to white or to black. Alpha stays.
#pragma once

#include "Common.h"

namespace ColorExtensions {

/// From −1, which is black, to 1, which is white.
Color Adjust(Color c, float factor);

inline Color Lighten(Color c, float factor) {
    return Adjust(c, engine::Clamp01(factor));
}

inline Color Darken(Color c, float factor) {
    return Adjust(c, -engine::Clamp01(factor));
}

}  // namespace ColorExtensions
