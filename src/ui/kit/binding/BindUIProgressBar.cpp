/*
 * Puts each value in the bar directly or, with a tween, sets the first at once and slides to later
 * ones.
 */
#include "ui/kit/binding/BindUIProgressBar.h"

namespace Zelkin {

void BindUIProgressBar::UpdateTween(float value) {
    if (std::exchange(isInited_, true)) {
        TweenProgressBar::Begin(tweenProgress->object(), SecondsFor(value - uiProgress->value()), value);
    } else {
        tweenProgress->from = tweenProgress->to = value;
        tweenProgress->Sample(1);
    }
}

void BindUIProgressBar::OnValueChanged(float value) {
    // Reversed before clamping: 0.25 becomes 0.75, and 1.5 becomes -0.5 and then 0.
    currValue_ = engine::Clamp01(reversed ? 1 - value : value);
    tweenProgress ? UpdateTween(currValue_) : UpdateDirect(currValue_);
}

}  // namespace Zelkin
