// Builders of integer sequences. A negative length throws `std::length_error`.
#pragma once

#include <optional>
#include <vector>

namespace Zelkin::ListUtil {

std::vector<int> Populate(int length, int value);

/// Parts that add up to `value` and differ by one at most, the larger first: (3, 7) gives 3, 2, 2.
std::vector<int> SplitValues(int length, int value);

/// `start`, `start + step`, … With `except`, those values are left out and so are repeats.
std::vector<int> NumericArray(int length, int start = 0, int step = 1,
                              const std::optional<std::vector<int>>& except = std::nullopt);

inline std::vector<int> NumericList(int length, int start = 0, int step = 1,
                                    const std::optional<std::vector<int>>& except = std::nullopt) {
    return NumericArray(length, start, step, except);
}

}  // namespace Zelkin::ListUtil
