/*
 * Supplies easing curves, a spring and Bézier points as pure functions without state. A few basic
 * shapes run from about 0 to 1; the templates `Mirror` and `Halves` combine them at compile time
 * into the other variants, so each `Curve` holds just one plain function pointer. Its call
 * operator divides the time by the duration, applies the shape and stretches the result to the
 * wanted range.
 */
#include "core/numbers/EasingUtil.h"

#include "core/numbers/SinLookup.h"
#include "engine/animation/OpenEase.h"

// The engine's tweens have nearly all of these curves too, but only the bounce gives the same floats to the last bit.
namespace Zelkin::EasingUtil {
namespace {

using engine::Vec3;
using Shape = float (*)(float);

constexpr float FullTurn = 4 * PI_HALF;

/// What a shape does at its start, done at the end.
template <Shape shape>
float Mirror(float u) {
    // With the square at u = 0.25: 1 - 0.75² = 0.4375.
    return 1 - shape(1 - u);
}

template <Shape first, Shape second>
float Halves(float u) {
    // Each shape runs at double speed over half the height. `QuadInOut` gives 0.125 at u = 0.25
    // and 0.875 at u = 0.75.
    return u < 0.5f ? first(2 * u) / 2 : (second(2 * u - 1) + 1) / 2;
}

template <int exponent>
float Power(float u) {
    return std::pow(u, static_cast<float>(exponent));
}

float SineStart(float u) {
    return 1 - SinLookup::CosWithRadian(u * PI_HALF);
}

float SineEnd(float u) {
    return SinLookup::SinWithRadian(u * PI_HALF);
}

float SineBoth(float u) {
    // The cosine runs on past its quarter turn, so one formula, (1 - cos πu) / 2, serves both
    // halves.
    return SineStart(2 * u) / 2;
}

float Expo(float u) {
    // Begins at 2^-10, not at 0, but ends on exactly 1.
    return std::exp2(10 * (u - 1));
}

float Circ(float u) {
    // Needs u between -1 and 1; outside, the root is of a negative number and gives NaN.
    return 1 - std::sqrt(1 - u * u);
}

float Back(float u) {
    // The factors differ by 1, so it ends at 1; until u is about 0.63 the value is negative, which
    // is the pull backwards.
    return u * u * (2.70158f * u - 1.70158f);
}

/// Over half the way it has to reach further to overshoot as much.
float FarBack(float u) {
    return u * u * (3.5949094f * u - 2.5949094f);
}

/// A swing that dies away from 1 at u = 0; its period is given in hundredths of the time.
template <int period>
float Swing(float u) {
    return std::exp2(-10 * u) * std::cos(u * FullTurn * 100 / period);
}

template <int period>
float WindUp(float u) {
    return Swing<period>(1 - u);
}

template <int period>
float RingOut(float u) {
    // Without the exact 1 at the end, a remnant of the swing of up to 2^-10 would stay.
    return u == 1 ? 1 : 1 - Swing<period>(u);
}

}  // namespace

// The initialisers are constant expressions, so the curves are ready before any initialiser that
// runs at start-up.
const Curve Linear{Power<1>};
const Curve SineIn{SineStart}, SineInOut{SineBoth};
const Curve SineOut{SineEnd}, SineOutIn{Halves<SineEnd, SineStart>};
const Curve QuadIn{Power<2>}, QuadInOut{Halves<Power<2>, Mirror<Power<2>>>};
const Curve QuadOut{Mirror<Power<2>>}, QuadOutIn{Halves<Mirror<Power<2>>, Power<2>>};
const Curve CubicIn{Power<3>}, CubicInOut{Halves<Power<3>, Mirror<Power<3>>>};
const Curve CubicOut{Mirror<Power<3>>}, CubicOutIn{Halves<Mirror<Power<3>>, Power<3>>};
const Curve QuartIn{Power<4>}, QuartInOut{Halves<Power<4>, Mirror<Power<4>>>};
const Curve QuartOut{Mirror<Power<4>>}, QuartOutIn{Halves<Mirror<Power<4>>, Power<4>>};
const Curve QuintIn{Power<5>}, QuintInOut{Halves<Power<5>, Mirror<Power<5>>>};
const Curve QuintOut{Mirror<Power<5>>}, QuintOutIn{Halves<Mirror<Power<5>>, Power<5>>};
const Curve ExpoIn{Expo}, ExpoInOut{Halves<Expo, Mirror<Expo>>};
const Curve ExpoOut{Mirror<Expo>}, ExpoOutIn{Halves<Mirror<Expo>, Expo>};
const Curve CircIn{Circ}, CircInOut{Halves<Circ, Mirror<Circ>>};
const Curve CircOut{Mirror<Circ>}, CircOutIn{Halves<Mirror<Circ>, Circ>};
const Curve BackIn{Back}, BackInOut{Halves<FarBack, Mirror<FarBack>>};
const Curve BackOut{Mirror<Back>}, BackOutIn{Halves<Mirror<Back>, Back>};
// Here the basic shape is the one that ends in the bounce, so `Mirror` makes the "In" curve, the
// reverse of the others.
const Curve BounceIn{Mirror<engine::BounceOut>}, BounceInOut{Halves<Mirror<engine::BounceOut>, engine::BounceOut>};
const Curve BounceOut{engine::BounceOut}, BounceOutIn{Halves<engine::BounceOut, Mirror<engine::BounceOut>>};
// `Halves` squeezes a period of 0.45 to 0.225 of the whole time.
const Curve ElasticIn{WindUp<30>}, ElasticInOut{Halves<WindUp<45>, RingOut<45>>};
const Curve ElasticOut{RingOut<30>}, ElasticOutIn{Halves<RingOut<30>, WindUp<30>>};

float Punch(float t, float, float c, float d) {
    float u = t / d;
    // Both ends are set to exactly 1; in between, the sine has a period of 0.3 of the duration.
    return u == 0 || u == 1 ? 1 : 1 + c * std::exp2(-10 * u) * SinLookup::SinWithRadian(u * FullTurn / 0.3f);
}

float SpringLerp(float strength, float deltaTime) {
    int milliseconds = std::max(engine::RoundToInt(deltaTime * 1000), 0);
    // The remaining way shrinks by the same factor every millisecond, so two steps of 16 ms cover
    // as much as one of 32. Strength 10 over 16 ms gives 1 - 0.99^16, about 0.149.
    return static_cast<float>(1 - std::pow(1.0 - engine::Clamp01(strength * 0.001f), milliseconds));
}

float SpringLerp(float from, float to, float strength, float deltaTime) {
    return engine::Lerp(from, to, SpringLerp(strength, deltaTime));
}

Vec3 SpringLerp(Vec3 from, Vec3 to, float strength, float deltaTime) {
    return engine::Lerp(from, to, SpringLerp(strength, deltaTime));
}

engine::Quat SpringLerp(engine::Quat from, engine::Quat to, float strength, float deltaTime) {
    return engine::Slerp(from, to, SpringLerp(strength, deltaTime));
}

Vec3 Bezier2(Vec3 p1, Vec3 p2, Vec3 c1, float t) {
    return (1 - t) * (1 - t) * p1 + 2 * t * (1 - t) * c1 + t * t * p2;
}

Vec3 Bezier3(Vec3 p1, Vec3 p2, Vec3 c1, Vec3 c2, float t) {
    // The cubic sorted by powers of t: it gives `p1` at 0, and at 1 the control points cancel out
    // and leave `p2`.
    return p1 + t * (3.f * (c1 - p1) + t * (3.f * (p1 + c2) - 6.f * c1 + t * (p2 - p1 + 3.f * (c1 - c2))));
}

}  // namespace Zelkin::EasingUtil
