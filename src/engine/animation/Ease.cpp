/*
 * Computes the easing curves from one "in" formula per family. `OpenEased` splits an `Ease` into
 * family and form and obtains the other forms by mirroring; `Eased` adds the limits at 0 and 1.
 */
#include "engine/animation/Ease.h"

#include "engine/animation/OpenEase.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {
namespace {

constexpr float Pi = std::numbers::pi_v<float>;

// Both orders must match the order of names in `Ease`, because `OpenEased` finds them by division.
enum class Family { sine, quad, cubic, quart, quint, expo, circ, elastic, back, bounce };
enum class Form { in, out, inOut };

/// The other two forms are mirror images of this one. A `half` swings wider, to make up for being squeezed.
float In(Family family, float t, float overshoot, bool half = false) {
    switch (family) {
        case Family::sine: return 1 - std::cos(t * Pi / 2);
        case Family::quad: return t * t;
        case Family::cubic: return t * t * t;
        case Family::quart: return t * t * t * t;
        case Family::quint: return t * t * t * t * t;
        case Family::expo: return std::exp2(10 * (t - 1));
        // Beyond t = 1, which `OpenEased` allows, the root would otherwise be of a negative
        // number.
        case Family::circ: return 1 - std::sqrt(std::max(1 - t * t, 0.f));
        case Family::elastic: return std::exp2(10 * (t - 1)) * std::cos((t - 1) * 2 * Pi / (half ? 0.45f : 0.3f));
        case Family::back: return t * t * (t + overshoot * (half ? 1.525f : 1) * (t - 1));
        case Family::bounce: return 1 - BounceOut(1 - t);
    }
    return t;
}

}  // namespace

float BounceOut(float t) {
    // A parabola with its lowest point, `top`, at t = middle / 2.75. As 7.5625 is 2.75 squared,
    // neighbouring hops meet at 1: at t = 2 / 2.75 the second gives 0.25 + 0.75.
    auto hop = [t](float middle, float top) { return 7.5625f * (t - middle / 2.75f) * (t - middle / 2.75f) + top; };
    if (t < 1 / 2.75f) return hop(0, 0);
    if (t < 2 / 2.75f) return hop(1.5f, 0.75f);
    if (t < 2.5f / 2.75f) return hop(2.25f, 0.9375f);
    return hop(2.625f, 0.984375f);
}

float Eased(Ease ease, float t) {
    return OpenEased(ease, std::clamp(t, 0.f, 1.f), 1.70158f);
}

float OpenEased(Ease ease, float t, float overshoot) {
    // Exact ends need this shortcut, since the expo formula gives 1/1024 at t = 0, not 0.
    if (t == 0 || t == 1 || ease < Ease::inSine || ease > Ease::inOutBounce) return t;

    // `outQuad` is 4 places after `inSine`: 4 / 3 is 1, quad, and 4 % 3 is 1, out.
    int curve = static_cast<int>(ease) - static_cast<int>(Ease::inSine);
    auto family = static_cast<Family>(curve / 3);
    auto form = static_cast<Form>(curve % 3);
    if (form == Form::in) return In(family, t, overshoot);
    if (form == Form::out) return 1 - In(family, 1 - t, overshoot);
    // Each half is a curve at half size. For quad, t = 0.25 gives 0.125 and t = 0.75 gives 0.875.
    return t < 0.5f ? In(family, 2 * t, overshoot, true) / 2 : 1 - In(family, 2 - 2 * t, overshoot, true) / 2;
}

}  // namespace engine
