// Which of several weights a draw falls on, whatever generator the draw came from.
#pragma once

#include <cstdint>
#include <span>
#include <stdexcept>

namespace Zelkin {

/// Only positive weights take part, and the last of them also takes every draw beyond their sum. Throws
/// `std::out_of_range` when there is none.
inline int WeightedPick(std::span<const int> weights, std::int64_t draw) {
    int picked = -1;
    for (int i = 0; i < std::ssize(weights); ++i) {
        if (weights[i] <= 0) continue;
        picked = i;
        draw -= weights[i];
        if (draw < 0) break;
    }
    if (picked < 0) throw std::out_of_range("there is no positive weight to choose");
    return picked;
}

}  // namespace Zelkin
