// Tweens that belong to no object, and the library's numbers for the easing curves.
#pragma once

#include "Common.h"
#include "engine/animation/Tween.h"

namespace Zelkin::TweenHelper {

/// Of the engine's time scale, from what it is at this call. The duration is real time.
engine::Tween TweenTimeScale(float timeScale, float duration);

/// In real time.
engine::Tween DelayedCall(float delay, Action callback);
inline constexpr auto& DelayCall = DelayedCall;

// The library counts linear as 0 and the thirty curves from 1. What lies outside is linear.
int ConvertEaseType(engine::Ease ease);
engine::Ease ConvertEaseType(int number);

}  // namespace Zelkin::TweenHelper
