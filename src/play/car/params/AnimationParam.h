// A timer that reports once in every period of the play's time.
#pragma once

#include "play/Game.h"

struct AnimationParam {
    /// Call it once a frame. What is over the period counts towards the next.
    bool CheckElapsed(float duration) {
        elapsed += Game.deltaTime();
        if (elapsed < duration) return false;
        elapsed -= duration;
        return true;
    }

    float elapsed = 0;  // seconds
};
