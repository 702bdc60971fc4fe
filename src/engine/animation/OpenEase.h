// The curves of `Ease` for motion that code drives itself and that may run over its time.
#pragma once

#include "engine/animation/Ease.h"

namespace engine {

/// Like `Eased`, but beyond 0 and 1 the curve goes on as its formula does. `overshoot` is that of the back curves.
float OpenEased(Ease ease, float t, float overshoot);

float BounceOut(float t);

}  // namespace engine
