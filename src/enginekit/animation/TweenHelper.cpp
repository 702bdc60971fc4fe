#include "enginekit/animation/TweenHelper.h"

#include "engine/animation/Tweens.h"

namespace Zelkin::TweenHelper {

using engine::Clock;
using engine::Ease;

// On the clock that it slows down, a tween to 0 would never arrive and one from 0 never leave.
engine::Tween TweenTimeScale(float timeScale, float duration) {
    return engine::Tweens::FromTo(nullptr, engine::Time::Scale(), timeScale, duration, engine::Time::SetScale)
        .SetClock(Clock::real);
}

engine::Tween DelayedCall(float delay, Action callback) {
    return engine::Tweens::Interval(nullptr, delay).SetClock(Clock::real).OnComplete(std::move(callback));
}

int ConvertEaseType(Ease ease) {
    return ease >= Ease::inSine && ease <= Ease::inOutBounce ? static_cast<int>(ease) - 1 : 0;
}

Ease ConvertEaseType(int number) {
    return number >= 1 && number <= ConvertEaseType(Ease::inOutBounce) ? static_cast<Ease>(number + 1) : Ease::linear;
}

}  // namespace Zelkin::TweenHelper
