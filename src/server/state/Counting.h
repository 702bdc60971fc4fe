// The sum by which all of the player's counters change: it stops at the ends of the range instead of wrapping round.
#pragma once

#include <algorithm>
#include <climits>
#include <cstdint>

constexpr int ClampedSum(std::int64_t count, std::int64_t amount) {
    return static_cast<int>(std::clamp<std::int64_t>(count + amount, INT_MIN, INT_MAX));
}
