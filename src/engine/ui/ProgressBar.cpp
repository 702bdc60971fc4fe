/*
 * Keeps a value in 0..1 and mirrors it in the fill and the thumb. Changes before the first frame
 * are shown but not reported; OnFirstFrame then reports once.
 */
#include "engine/ui/ProgressBar.h"

namespace engine {

void ProgressBar::SetValue(float value) {
    value = Clamp01(value);
    if (std::exchange(value_, value) == value) return;
    Show();
    if (reports_) onChange.Notify();
}

void ProgressBar::OnEnabled() {
    Show();
}

void ProgressBar::OnFirstFrame() {
    Show();
    reports_ = true;
    onChange.Notify();
}

Rect ProgressBar::TrackIn(const Object& space) const {
    const Ref<UiRect> track = fill ? Ref<UiRect>(fill) : object().Get<UiRect>();
    return track ? track->RectIn(space) : Rect{};
}

void ProgressBar::Show() {
    if (fill) fill->fillAmount = value_;
    if (!thumb || !thumb->parent()) return;
    const Rect track = TrackIn(*thumb->parent());
    Vec3 position = thumb->localPosition();
    // A track from 10 with width 200 puts the thumb at 60 for 0.25.
    position.x = track.x + track.width * value_;
    thumb->SetLocalPosition(position);
}

}  // namespace engine
