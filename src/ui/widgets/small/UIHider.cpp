/*
 * Drives one factor between 0 and 1 over the rects collected at creation and multiplies each one's
 * recorded alpha by it.
 */
#include "ui/widgets/small/UIHider.h"

#include "engine/animation/Tweens.h"

void UIHider::Hide(float duration) {
    if (!IsHide()) Fade(1, 0, duration);
}

bool UIHider::IsHide() const {
    return !hideTargetList_.empty() && hideTargetList_.front().rect && hideTargetList_.front().rect->alpha() == 0;
}

void UIHider::OnCreated() {
    for (const auto& rect : object().GetAllBelow<engine::UiRect>()) hideTargetList_.push_back({rect, rect->alpha()});
}

void UIHider::Fade(float from, float to, float duration) {
    // Two fades at once would overwrite each other's alphas.
    Stop();
    fade_ = engine::Tweens::FromTo(this, from, to, duration, [this](float value) { OnUpdateTween(value); });
}

void UIHider::OnUpdateTween(float value) {
    for (const auto& [rect, alpha] : hideTargetList_) {
        // At a factor of 0.5, an alpha of 0.4 becomes 0.2.
        if (rect) rect->SetAlpha(alpha * value);
    }
}
