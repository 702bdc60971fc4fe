/*
 * Turns widget events into vibrations. An event method names what happened, `PlayOn` compares that
 * with the one chosen `trigger` and asks `canPlay`, and `Play` then vibrates at once or after
 * `eventDelay`. Waiting and repeating share the single task `delayCall_`, so a new wait replaces
 * the old one, and disabling or destroying the component ends both.
 */
#include "services/device/VibrationPlayUI.h"

#include "engine/ui/Toggle.h"
#include "engine/ui/Touches.h"
#include "enginekit/tasks/TaskUtil.h"
#include "ui/kit/tweens/TweenLabelCounter.h"

#include <limits>

namespace Zelkin {

using engine::Toggle;
using engine::Tweener;

// `passCheckEnabled` skips the checks of the widget, though not the one of the component itself. A
// touch needs its button enabled, if there is one, while a tween or an unchecked change needs a
// widget that can report it.
bool VibrationPlayUI::canPlay() const {
    if (!enabled()) return false;
    if (passCheckEnabled) return true;
    if (isTouchAction()) {
        const Ref<engine::Button> button = object().Get<engine::Button>();
        return !button || button->enabled();
    }
    if (trigger == Trigger::OnTweenFinished) return bool(object().Get<Tweener>());
    if (trigger != Trigger::OnChange || checkChangedValue) return true;
    return object().Get<Toggle>() || object().Get<TweenLabelCounter>();
}

void VibrationPlayUI::Play() {
    eventDelay > 0 ? CallLater(eventDelay, {this, &VibrationPlayUI::PlayNow}) : PlayNow();
}

void VibrationPlayUI::OnHover(bool isOver) {
    // A repeated report of the same state is dropped. The flag moves only under this trigger, so
    // `OnPress` can use it as well.
    if (trigger == Trigger::OnMouseOver && std::exchange(isOver_, isOver) == isOver) return;
    PlayOn(isOver ? Trigger::OnMouseOver : Trigger::OnMouseOut);
}

void VibrationPlayUI::OnPress(bool isPressed) {
    if (trigger == Trigger::OnPress && std::exchange(isOver_, isPressed) == isPressed) return;
    PlayOn(isPressed ? Trigger::OnPress : Trigger::OnRelease);
}

void VibrationPlayUI::OnSelect(bool selected) {
    const bool isByKeys = engine::Touches::scheme() == engine::Touches::Scheme::controller;
    // Losing the selection counts as leaving whatever the input; gaining it counts as hovering
    // only with a controller.
    if (canPlay() && (!selected || isByKeys)) OnHover(selected);
}

void VibrationPlayUI::OnEnabled() {
    if (trigger == Trigger::OnActivate) Play();
}

void VibrationPlayUI::OnFirstFrame() {
    PlayOn(Trigger::OnStart);
    After(engine::EndOfFrame(), {this, &VibrationPlayUI::ListenToWidget});  // past a toggle's first report
}

void VibrationPlayUI::OnDisabled() {
    if (trigger == Trigger::OnDeactivate) Play();
    // Comes after `Play`, so that a repetition started there does not outlive the component's
    // being enabled.
    KillDelayCall();
}

void VibrationPlayUI::PlayOn(Trigger happened) {
    if (trigger == happened && canPlay()) Play();
}

void VibrationPlayUI::PlayNow() {
    if (!repeat || repeatAmount < 0) return VibrationControl::Vibrate(target);
    // An amount of 3 vibrates three times, `repeatDuration` apart; a fourth call finds nothing
    // left and ends the chain.
    repeatCount_ = repeatAmount == 0 ? std::numeric_limits<int>::max() : repeatAmount;
    Repeat();
}

void VibrationPlayUI::Repeat() {
    if (repeatCount_ < 1) return;
    --repeatCount_;
    VibrationControl::Vibrate(target);
    CallLater(repeatDuration, {this, &VibrationPlayUI::Repeat});
}

void VibrationPlayUI::CallLater(float delay, Action action) {
    KillDelayCall();
    delayCall_ = TaskUtil::DelayCall(delay, action);
}

// The toggle and the counter are heard under any trigger, as `PlayOn` sorts their reports out
// later. The tween is heard only if its trigger is already set at this point.
void VibrationPlayUI::ListenToWidget() {
    if (auto toggle = object().Get<Toggle>()) toggle->onChange.Add({this, &VibrationPlayUI::OnChangeBool});
    if (auto counter = object().Get<TweenLabelCounter>())
        counter->onChange.Add({this, &VibrationPlayUI::OnChangeFloat});
    if (auto tweener = object().Get<Tweener>(); tweener && trigger == Trigger::OnTweenFinished) {
        tweener->onFinished.Add({this, [this] { PlayOn(Trigger::OnTweenFinished); }});
    }
}

void VibrationPlayUI::OnChangeBool() {
    if (!checkChangedValue || object().Get<Toggle>()->value() == changedValueBool) PlayOn(Trigger::OnChange);
}

void VibrationPlayUI::OnChangeFloat() {
    const Ref<TweenLabelCounter> counter = object().Get<TweenLabelCounter>();
    // The last number comes a little before the tween's end, and stands for it.
    const float share = counter->currentCount() == counter->to ? 1 : counter->value();
    // The comparison is exact: 1 is met when the count reaches `to`, but a share in between only
    // if a report falls right on it.
    if (!checkChangedValue || share == changedValueFloat) PlayOn(Trigger::OnChange);
}

}  // namespace Zelkin
