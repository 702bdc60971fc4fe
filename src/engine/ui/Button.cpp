#include "engine/ui/Button.h"

#include "engine/animation/Ease.h"
#include "engine/audio/Sounds.h"
#include "engine/time/Time.h"

namespace engine {

void Button::SetState(State state, bool immediate) {
    if (immediate) {
        changedAt_.reset();
    } else if (state != state_) {
        scaleBefore_ = drawnScale();
        changedAt_ = Time::Now(Clock::real);
    }
    state_ = state;
}

float Button::drawnScale() const {
    const bool isPressed = state_ == State::pressed;
    const float goal = isPressed ? pressedScale : state_ == State::hover ? 1 + (1 - pressedScale) / 2 : 1;
    if (!changedAt_) return goal;
    const auto seconds = static_cast<float>(Time::Now(Clock::real) - *changedAt_);
    const float share = isPressed ? Eased(Ease::outQuad, seconds / 0.06f) : Eased(Ease::outElastic, seconds / 0.6f);
    return Mix(scaleBefore_, goal, share);
}

// Whoever has heard of a press hears of its release, even when the button was disabled in between.
void Button::OnPress(bool isDown) {
    if (isDown ? !enabled() : !isHeld_) return;
    isHeld_ = isDown;
    if (isRunning()) SetState(isDown ? State::pressed : isHovered_ ? State::hover : State::normal);
    TouchArea::OnPress(isDown);
}

void Button::OnHover(bool isOver) {
    isHovered_ = isOver;
    if (isRunning()) SetState(isOver ? State::hover : State::normal);
}

void Button::OnDragStart() {
    if (isRunning() && !followers().empty()) SetState(State::normal);
}

void Button::OnClick() {
    if (!enabled()) return;
    if (!sound.empty()) Sounds::Play(sound);
    onClick.Notify();
}

void Button::OnEnabled() {
    SetState(State::normal, true);
}

void Button::OnDisabled() {
    SetState(enabled() ? State::normal : State::disabled, true);
}

}  // namespace engine
