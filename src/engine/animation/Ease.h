// The curves along which tweens, clips and widgets move. Map texts carry these numbers, so their order is fixed.
#pragma once

#include "engine/base/Enum.h"

namespace engine {

NAMED_ENUM(Ease, unset, linear,                  //
           inSine, outSine, inOutSine,           //
           inQuad, outQuad, inOutQuad,           //
           inCubic, outCubic, inOutCubic,        //
           inQuart, outQuart, inOutQuart,        //
           inQuint, outQuint, inOutQuint,        //
           inExpo, outExpo, inOutExpo,           //
           inCirc, outCirc, inOutCirc,           //
           inElastic, outElastic, inOutElastic,  //
           inBack, outBack, inOutBack,           //
           inBounce, outBounce, inOutBounce);

/// How much of the way is done after `t` of the time: exactly 0 up to t = 0 and exactly 1 from t = 1 on. In between,
/// the back and elastic curves leave 0..1. `unset`, like any number without a name, is linear.
float Eased(Ease ease, float t);

/// From `a` to `b` with exact ends. Unlike `Lerp` it follows a curve that overshoots.
template <class T>
T Mix(const T& a, const T& b, float share) {
    return share == 1 ? b : a + (b - a) * share;
}

}  // namespace engine
