// Tweens of widgets, and turning about a pivot. Each ends with the thing that it changes.
#pragma once

#include "Common.h"
#include "engine/animation/Tween.h"

namespace engine {
class ProgressBar;
class Widget;
}  // namespace engine

namespace Zelkin::TweenExtension {

// From the value that the tween finds at its first step.
engine::Tween TweenColor(engine::Widget& widget, Color endValue, float duration);
engine::Tween TweenFade(engine::Widget& widget, float endValue, float duration);
engine::Tween TweenProgress(engine::ProgressBar& bar, float endValue, float duration);

/// From the pose at this call, about a world point and axis. With `checkLast` its completion puts the object at the
/// full angle and switches it off and on.
engine::Tween TweenRotateAround(Object& object, Vec3 pivot, Vec3 axis, float degrees, float duration,
                                bool checkLast = true);

}  // namespace Zelkin::TweenExtension
