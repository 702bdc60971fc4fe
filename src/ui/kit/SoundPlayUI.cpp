#include "ui/kit/SoundPlayUI.h"

#include "engine/ui/Toggle.h"
#include "engine/ui/Touches.h"
#include "enginekit/tasks/RoutineUtil.h"
#include "enginekit/tasks/TaskUtil.h"
#include "ui/kit/tweens/TweenLabelCounter.h"

namespace Zelkin {

using engine::Toggle;

bool SoundPlayUI::canPlay() const {
    Ref<engine::Button> button = object().Get<engine::Button>();
    return enabled() && (!button || passCheckEnabled || button->enabled());
}

void SoundPlayUI::OnHover(bool isOver) {
    if (trigger == Trigger::OnMouseOver && std::exchange(isOver_, isOver) == isOver) return;
    PlayOn(isOver ? Trigger::OnMouseOver : Trigger::OnMouseOut);
}

void SoundPlayUI::OnPress(bool isPressed) {
    if (trigger == Trigger::OnPress && std::exchange(isOver_, isPressed) == isPressed) return;
    PlayOn(isPressed ? Trigger::OnPress : Trigger::OnRelease);
}

void SoundPlayUI::OnSelect(bool selected) {
    using namespace engine::Touches;
    if (canPlay() && (!selected || scheme() == Scheme::controller)) OnHover(selected);
}

void SoundPlayUI::OnChangeBool() {
    Ref<Toggle> toggle = object().Get<Toggle>();
    OnChange(toggle && toggle->value() == changedValueBool);
}

void SoundPlayUI::OnChangeFloat() {
    Ref<TweenLabelCounter> counter = object().Get<TweenLabelCounter>();
    // A count is rounded up, so its last change comes before the tween's end: the last number stands for that end.
    bool hasArrived = counter && counter->currentCount() == counter->to;
    OnChange(counter && (hasArrived ? 1 : counter->value()) == changedValueFloat);
}

void SoundPlayUI::OnFirstFrame() {
    SoundPlayTriggered::OnFirstFrame();
    // Not before: a toggle reports its first value in this frame, and nobody has touched it.
    After(RoutineUtil::waitForEndOfFrame, {this, &SoundPlayUI::ListenForChanges});
}

void SoundPlayUI::ListenForChanges() {
    if (auto toggle = object().Get<Toggle>()) toggle->onChange.Add({this, &SoundPlayUI::OnChangeBool});
    if (auto counter = object().Get<TweenLabelCounter>()) counter->onChange.Add({this, &SoundPlayUI::OnChangeFloat});
}

void SoundPlayUI::OnChange(bool isWantedValue) {
    if (trigger != Trigger::OnChange || !canPlay() || (checkChangedValue && !isWantedValue)) return;
    if (eventDelay <= 0) return Play();
    TaskUtil::DelayCall(eventDelay,
                        [info = target] { SoundUtil::Play(info); });  // also when the change closes the panel
}

}  // namespace Zelkin
