// What the plays of all modes have in common.
#pragma once

#include "Common.h"

#include <climits>
#include <cmath>
#include <optional>

namespace Plays {

inline constexpr int Energy = 6;       // two points make a heart
inline constexpr int DrawsPerWin = 3;  // in crazy mode and in races

/// Names a map file to the client.
inline Dict Map(int number) {
    return {{"id", number}, {"file", number}, {"hash", ""}};
}

/// A reported time as it is stored. None for one that no play can have taken.
inline std::optional<int> Milliseconds(float seconds) {
    constexpr int Longest = INT_MAX / 1000 - 1;
    if (seconds >= 0 && seconds <= Longest) return static_cast<int>(std::nearbyint(seconds * 1000));
    return std::nullopt;
}

}  // namespace Plays
