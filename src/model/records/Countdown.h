// A reply says how many seconds are left at that moment. Records stamp it with the real-time clock and count down.
#pragma once

#include "engine/math/Math.h"
#include "engine/time/Time.h"

#include <algorithm>

namespace Countdown {

/// Real seconds since the program started.
inline float Stamp() {
    return static_cast<float>(engine::Time::Now(engine::Clock::real));
}

inline double Since(float stamp) {
    return static_cast<double>(Stamp()) - stamp;
}

/// What is left now of `seconds` counted from `stamp`: whole seconds, never below 0.
inline int Left(int seconds, float stamp) {
    return std::max(0, engine::RoundToInt(seconds - Since(stamp)));
}

}  // namespace Countdown
