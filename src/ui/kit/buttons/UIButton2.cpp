/*
 * Shows one of two objects according to whether the button is disabled. `shown_` holds the last
 * state passed to SetState, and both SetState and OnDisabled go by it.
 */
#include "ui/kit/buttons/UIButton2.h"

#include "engine/ui/Tweeners.h"
#include "engine/ui/Widget.h"
#include "ui/kit/buttons/DisabledLook.h"

namespace Zelkin {

void UIButton2::SetState(State state, bool immediate) {
    Button::SetState(state, immediate);
    // It starts as normal, so a first call with normal leaves both objects as they were set up.
    if (std::exchange(shown_, state) == state) return;
    if (normalWidget) normalWidget->SetActive(state != State::disabled);
    if (disabledWidget) disabledWidget->SetActive(state == State::disabled);
}

void UIButton2::OnCreated() {
    if (const Ref<engine::Widget> face = object().Get<engine::Widget>()) defaultColor_ = face->color;
    object().GetOrAdd<DisabledLook>();
}

void UIButton2::OnDisabled() {
    if (shown_ == State::disabled) return;
    // Read first, since a SetState during the base call would overwrite `shown_`.
    const bool wasTouched = shown_ != State::normal;
    Button::OnDisabled();

    if (const Ref<engine::TweenColor> tween = object().Get<engine::TweenColor>(); tween && wasTouched) {
        tween->SetEnabled(false);
        if (const Ref<engine::Widget> face = object().Get<engine::Widget>()) face->color = defaultColor_;
    }
}

}  // namespace Zelkin
