// How the interface closes in on a goal: quickly at first, then ever more slowly.
#pragma once

#include "engine/math/Math.h"

#include <algorithm>
#include <cmath>

namespace engine {

/// The share of the remaining way that is covered in `seconds`. Each millisecond, up to a thousand, covers
/// `strength` thousandths of what is left.
inline float SpringShare(float strength, float seconds) {
    const int milliseconds = std::clamp(RoundToInt(seconds * 1000), 0, 1000);
    return 1 - std::pow(1 - Clamp01(strength / 1000), static_cast<float>(milliseconds));
}

}  // namespace engine
