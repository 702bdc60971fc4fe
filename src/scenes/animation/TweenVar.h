// A number on its way from one value to another, for motion that keeps its own time: paths, moving blocks, ghosts.
#pragma once

#include "engine/animation/OpenEase.h"

struct TweenVar {
    /// Not held to the ends: after `duration` it goes on along the curve.
    float Update(float elapsed) const {
        return duration > 0 ? engine::Mix(startVal, endVal, engine::OpenEased(easeType, elapsed / duration, 1))
                            : endVal;
    }

    float startVal = 0;
    float endVal = 0;
    float duration = 0;  // seconds
    engine::Ease easeType = engine::Ease::linear;
};

/// Between eases and codes that count from 0, for linear. What either side does not know becomes linear.
namespace TweenUtil {

constexpr int ConvertEaseType(engine::Ease ease) {
    return ease >= engine::Ease::inSine && ease <= engine::Ease::inOutBounce ? static_cast<int>(ease) - 1 : 0;
}

constexpr engine::Ease ConvertEaseType(int code) {
    return code >= 1 && code <= 30 ? static_cast<engine::Ease>(code + 1) : engine::Ease::linear;
}

}  // namespace TweenUtil
