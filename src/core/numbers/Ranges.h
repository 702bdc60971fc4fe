// Ranges that templates and settings can hold. Used as a number, a range draws anew each time.
#pragma once

#include "engine/math/Random.h"

namespace Zelkin {

struct IntRange {
    /// `max` is left out.
    int Get() const { return engine::Random::Global().Int(min, max); }
    operator int() const { return Get(); }

    static void Describe(auto& d) {
        d.Field("min", &IntRange::min);
        d.Field("max", &IntRange::max);
    }

    int min = 0, max = 0;
};

struct FloatRange {
    /// Both ends are included.
    float Get() const { return engine::Random::Global().Float(min, max); }
    operator float() const { return Get(); }

    static void Describe(auto& d) {
        d.Field("min", &FloatRange::min);
        d.Field("max", &FloatRange::max);
    }

    float min = 0, max = 0;
};

/// A span; it draws nothing.
struct RangeFloat {
    float length() const { return end - start; }
    void SetLength(float length) { end = start + length; }

    static void Describe(auto& d) {
        d.Field("start", &RangeFloat::start);
        d.Field("end", &RangeFloat::end);
    }

    float start = 0, end = 0;
};

}  // namespace Zelkin
