// Sine and cosine from a table of the first quadrant, in hundredths of a degree and cut off after six decimals.
#pragma once

#include <cmath>

namespace Zelkin {
namespace internal {

/// For 0 to 90 degrees; NaN outside.
float TableSine(float deg);

/// `lift` degrees are added before an angle is reduced; one that is still negative gives NaN.
template <int lift>
class SinTable {
public:
    static float Sin(float deg) {
        float a = Reduce(deg);
        if (a <= 180) return TableSine(a <= 90 ? a : 180 - a);
        return -TableSine(a <= 270 ? a - 180 : 360 - a);
    }

    static float Cos(float deg) {
        float a = Reduce(deg);
        if (a <= 90) return TableSine(90 - a);
        return a <= 270 ? -TableSine(a <= 180 ? a - 90 : 270 - a) : TableSine(a - 270);
    }

    static float Tan(float deg) {
        float a = Reduce(deg);
        if (std::floor(a) == 90 || std::floor(a) == 270) a = std::floor(a * 100) * 0.01f;
        return Sin(a) / Cos(a);
    }

    static float SinWithRadian(float radian) { return Sin(radian * DegreesPerRadian); }
    static float CosWithRadian(float radian) { return Cos(radian * DegreesPerRadian); }
    static float TanWithRadian(float radian) { return Tan(radian * DegreesPerRadian); }

private:
    static constexpr float DegreesPerRadian = 57.29578f;

    static float Reduce(float deg) {
        float a = std::fmod(deg + lift, 360.f);
        return a < 0 ? NAN : a;
    }
};

}  // namespace internal

using SinLookup = internal::SinTable<720>;

}  // namespace Zelkin

using SinLookup = Zelkin::internal::SinTable<1440>;
