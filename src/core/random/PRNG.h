// Ranges, choices, texts and distributions drawn from one generator, which it takes as it is seeded.
//
//     PRNG dice{MersenneTwister(2024)};
//     int pips = dice.Range(1, 6);
//
// With a reference for T it draws from a generator that is kept elsewhere.
#pragma once

#include "core/numbers/WeightedPick.h"
#include "core/random/IRandomNumberGenerator.h"
#include "engine/math/Math.h"

#include <algorithm>
#include <cmath>
#include <concepts>
#include <numbers>
#include <optional>
#include <string>
#include <utility>

namespace Zelkin {

template <class T>
requires std::derived_from<std::remove_reference_t<T>, IRandomNumberGenerator>
class PRNG {
public:
    static constexpr std::string_view AVAILABLE_CHARS =
        "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789`~!@#$%^&*()-_=+|[]{};:',./<>?";
    static constexpr std::string_view AVAILABLE_ALPHA_CHARS = AVAILABLE_CHARS.substr(0, 52);
    static constexpr std::string_view AVAILABLE_ALPHANUM_CHARS = AVAILABLE_CHARS.substr(0, 62);

    explicit PRNG(T generator) : rnd(std::forward<T>(generator)) {}

    /// In [0, 1].
    float value() { return rnd.Next(); }

    // Both ends are included, in either order. Equal ends draw nothing.

    /// The draw is cut towards zero, so it is even only for ranges from 0 upwards: a negative lower end hardly comes.
    int Range(int min, int max) {
        if (min == max) return min;
        const auto [lo, hi] = std::minmax(min, max);
        const auto count = static_cast<float>(std::int64_t{hi} - lo + 1);
        return std::clamp(engine::TruncateToInt(value() * count + static_cast<float>(lo)), lo, hi);
    }
    float Range(float min, float max) {
        if (min == max) return min;
        const auto [lo, hi] = std::minmax(min, max);
        return lo + (hi - lo) * value();
    }
    int Range(int max) { return Range(0, max); }
    float Range(float max) { return Range(0.f, max); }
    /// From one of two ranges; `min2` itself is never drawn.
    template <class Number>
    Number Range(Number min1, Number max1, Number min2, Number max2) {
        const Number drawn = min1 + Range((max1 - min1) + (max2 - min2));
        return drawn > max1 ? drawn - max1 + min2 : drawn;
    }

    bool RandomBool() { return Range(0, 1) == 1; }
    /// A chance of 0 or less draws nothing.
    bool RandomBool(float chance) { return chance > 0 && value() <= chance; }
    // +1 or −1.
    int RandomPN() { return RandomBool() ? 1 : -1; }
    int RandomPN(float chance) { return RandomBool(chance) ? 1 : -1; }

    /// Throws `std::out_of_range` when there are none.
    int Choice(std::span<const int> nums) {
        if (nums.empty()) throw std::out_of_range("there is nothing to choose from");
        return nums[Range(static_cast<int>(nums.size()) - 1)];
    }
    /// An index, as `MathUtil::RandomChoice` picks it; `max` is the sum of the weights.
    int Choice(std::span<const int> weight, int max) { return WeightedPick(weight, Range(max)); }

    std::string RandomString(int length) {
        std::string text;
        for (int i = 0; i < length; ++i) text += AVAILABLE_CHARS[Range(static_cast<int>(AVAILABLE_CHARS.size()) - 1)];
        return text;
    }

    /// Most often near `mode`, or the middle.
    float Triangular(float low, float high, std::optional<float> mode = {}) {
        const float u = value();
        const float c = mode && low != high ? (*mode - low) / (high - low) : 0.5f;
        if (u > c) return high + (low - high) * std::sqrt((1 - u) * (1 - c));
        return low + (high - low) * std::sqrt(u * c);
    }

    /// Normal values come in pairs: every second call draws nothing.
    float Gauss(float mu, float sigma) {
        if (gaussNext_) return mu + *std::exchange(gaussNext_, std::nullopt) * sigma;
        const float angle = value() * 2 * std::numbers::pi_v<float>;
        // A draw of exactly 1 counts as the float below it, or the radius would be infinite.
        const float radius = std::sqrt(-2 * std::log(std::max(1 - value(), 0x1p-24f)));
        gaussNext_ = radius * std::sin(angle);
        return mu + radius * std::cos(angle) * sigma;
    }

    T rnd;

private:
    std::optional<float> gaussNext_;
};

}  // namespace Zelkin
