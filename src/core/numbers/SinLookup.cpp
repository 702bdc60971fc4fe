/*
 * Builds the table of sines once, on the first call, and then answers each angle from its nearest
 * entry.
 */
#include "core/numbers/SinLookup.h"

#include <array>
#include <numbers>

float Zelkin::internal::TableSine(float deg) {
    static const auto SIN90 = [] {
        std::array<float, 9001> table;
        for (size_t i = 0; i < table.size(); ++i) {
            table[i] = static_cast<float>(std::floor(std::sin(i / 100.0 * std::numbers::pi / 180) * 1e6) / 1e6);
        }
        return table;
    }();
    // 12.34 degrees reads entry 1234. A NaN fails both comparisons and stays NaN.
    return deg >= 0 && deg <= 90 ? SIN90[static_cast<size_t>(deg * 100 + 0.5f)] : NAN;
}
