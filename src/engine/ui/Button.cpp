/*
 * Turns presses, hovers and clicks into a look, a sound and a call to the click list. SetState
 * records the state, the scale drawn until then and the moment of the change. drawnScale works out
 * the bounce from these whenever it is asked, so nothing needs an update per frame.
 */
#include "engine/ui/Button.h"

#include "engine/animation/Ease.h"
#include "engine/audio/Sounds.h"
#include "engine/base/Log.h"
#include "engine/base/Session.h"
#include "engine/object/Object.h"
#include "engine/time/Time.h"

#include <set>

namespace engine {
namespace {

// Not a flag of the button, which its click may destroy.
struct ButtonsInTheirClick : std::set<Id> {};

}  // namespace

void Button::SetState(State state, bool immediate) {
    if (immediate) {
        changedAt_.reset();
    } else if (state != state_) {
        // Must come before state_ and changedAt_ change: the new bounce starts from the scale
        // drawn right now, even halfway through the last one.
        scaleBefore_ = drawnScale();
        changedAt_ = Time::Now(Clock::real);
    }
    state_ = state;
}

float Button::drawnScale() const {
    const bool isPressed = state_ == State::pressed;
    // With pressedScale 0.9 the goal is 0.9 when pressed, 1.05 under hover and 1 otherwise.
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
    auto& clicking = PerSession<ButtonsInTheirClick>();
    const auto [entry, isFirst] = clicking.insert(id());
    if (!isFirst) return Log::Error("the click of '{}' calls the button's own 'OnClick'", object().path());

    if (!sound.empty()) Sounds::Play(sound);
    onClick.Notify();
    // The listeners may have destroyed the button, so no member is touched after them. The entry
    // stays valid while clicks of other buttons enter and leave the set.
    clicking.erase(entry);
}

void Button::OnEnabled() {
    SetState(State::normal, true);
}

void Button::OnDisabled() {
    SetState(enabled() ? State::normal : State::disabled, true);
}

}  // namespace engine
