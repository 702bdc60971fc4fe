// Easing for motion that code drives itself, without a tween: `EasingUtil::QuadIn(elapsed, from, to - from, duration)`.
// Unlike a tween's curves these are not held to their ends: time may run over, and the exponential and elastic ones
// miss an end by up to a thousandth.
#pragma once

#include "engine/math/Math.h"

namespace Zelkin::EasingUtil {

inline constexpr float PI_HALF = 1.5707964f;

struct Curve {
    /// The value after the time `t`, on the way from `b` to `b + c` that lasts `d`.
    float operator()(float t, float b, float c, float d) const { return c * shape(t / d) + b; }

    float (*shape)(float);  // from 0 to 1 in one unit of time
};

extern const Curve Linear;
extern const Curve SineIn, SineOut, SineInOut, SineOutIn;
extern const Curve QuadIn, QuadOut, QuadInOut, QuadOutIn;
extern const Curve CubicIn, CubicOut, CubicInOut, CubicOutIn;
extern const Curve QuartIn, QuartOut, QuartInOut, QuartOutIn;
extern const Curve QuintIn, QuintOut, QuintInOut, QuintOutIn;
extern const Curve ExpoIn, ExpoOut, ExpoInOut, ExpoOutIn;
extern const Curve CircIn, CircOut, CircInOut, CircOutIn;
extern const Curve BackIn, BackOut, BackInOut, BackOutIn;
extern const Curve BounceIn, BounceOut, BounceInOut, BounceOutIn;
extern const Curve ElasticIn, ElasticOut, ElasticInOut, ElasticOutIn;

/// A multiplier that swings around 1 by up to `c` and dies away.
float Punch(float t, float b, float c, float d);

/// How much of the remaining way a spring covers in that time: a thousandth of `strength` every millisecond.
float SpringLerp(float strength, float deltaTime);
float SpringLerp(float from, float to, float strength, float deltaTime);
engine::Vec3 SpringLerp(engine::Vec3 from, engine::Vec3 to, float strength, float deltaTime);
engine::Quat SpringLerp(engine::Quat from, engine::Quat to, float strength, float deltaTime);

// From `p1` to `p2`, drawn towards the control points.
engine::Vec3 Bezier2(engine::Vec3 p1, engine::Vec3 p2, engine::Vec3 c1, float t);
engine::Vec3 Bezier3(engine::Vec3 p1, engine::Vec3 p2, engine::Vec3 c1, engine::Vec3 c2, float t);

}  // namespace Zelkin::EasingUtil
