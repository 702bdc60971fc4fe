// Smooth following that comes out alike at every frame rate.
#pragma once

#include <cmath>

/// How much of the way that is left to cover in a frame; after `lag` seconds about two thirds of it are done.
inline float Approach(float lag, float seconds) {
    return 1 - std::exp(-seconds / lag);
}
