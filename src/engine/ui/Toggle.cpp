/*
 * Flips a value on each click and shows it at once, but notifies listeners only from the first
 * frame on.
 */
#include "engine/ui/Toggle.h"

namespace engine {

void Toggle::SetValue(bool value) {
    if (std::exchange(value_, value) == value) return;
    Show();
    if (reports_) onChange.Notify();
}

void Toggle::OnClick() {
    if (!enabled()) return;
    // Flipped first, so the button's own click handling finds the new value.
    SetValue(!value_);
    Button::OnClick();
}

void Toggle::OnCreated() {
    Show();
}

void Toggle::OnFirstFrame() {
    reports_ = true;
    onChange.Notify();
}

void Toggle::Show() {
    if (on_) on_->SetActive(value_);
    if (off_) off_->SetActive(!value_);
}

}  // namespace engine
