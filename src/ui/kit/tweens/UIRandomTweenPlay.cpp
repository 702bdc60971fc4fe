/*
 * Takes over the tweener's style and delay, then drives it leg by leg from its own finish
 * callback.
 */
#include "ui/kit/tweens/UIRandomTweenPlay.h"

namespace Zelkin {

void UIRandomTweenPlay::OnCreated() {
    style_ = std::exchange(tween->style, engine::Tweener::Style::once);
    delay_ = tween->delay;
    tween->onFinished.Add({this, &UIRandomTweenPlay::OnEnd});
    tween->PlayForward();
}

void UIRandomTweenPlay::OnEnd() {
    if (!tween) return;
    KillDelayCall();
    tween->delay = delay_;
    // With pingPong the sign goes 1, -1, 1: the first end plays back at once, the second leads to
    // the pause.
    if (style_ == engine::Tweener::Style::pingPong) direction_ = -direction_;
    if (direction_ < 0) return tween->PlayReverse();
    CallAfter(RandomPause(), {this, &UIRandomTweenPlay::Replay});
}

void UIRandomTweenPlay::Replay() {
    if (!tween) return;
    tween->ResetToBeginning();  // from its end it would have no way to go
    tween->PlayForward();
}

}  // namespace Zelkin
