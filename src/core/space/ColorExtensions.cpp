/*
 * Scales each channel towards 0 or closes part of its gap to 1: factor 0.5 takes 0.2 to 0.6, −0.5
 * takes it to 0.1.
 */
#include "core/space/ColorExtensions.h"

#include "core/numbers/NumericExtensions.h"

Color ColorExtensions::Adjust(Color c, float factor) {
    factor = std::clamp(factor, -1.f, 1.f);
    if (NumericExtensions::Tolerance(factor, 0, 0.001f)) return c;
    auto moved = [factor](float x) { return engine::Clamp01(factor < 0 ? x * (1 + factor) : x + (1 - x) * factor); };
    return {moved(c.r), moved(c.g), moved(c.b), c.a};
}
