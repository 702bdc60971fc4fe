/*
 * Keeps a line of typed text and shows it in a label. Typed text, deletions and finished syllables
 * all go through SetValue, which filters them and notifies only of a real change. Text still being
 * composed stays apart in `unfinished_` until it is typed or the field loses the selection. Keys
 * and text count only while the field is selected.
 */
#include "engine/ui/TextInput.h"

#include "engine/base/Utf8.h"
#include "engine/ui/Touches.h"
#include "engine/ui/UiRoot.h"

namespace engine {

void TextInput::SetValue(std::string_view value) {
    const std::string kept = Allowed(value);
    if (std::exchange(value_, kept) == kept) return;
    Show();
    onChange.Notify();
}

void TextInput::OnSelect(bool isSelected) {
    if (isSelected == isSelected_ || (isSelected && !isRunning())) return;
    isSelected_ = isSelected;
    Input::SetTextField(isSelected ? std::optional(PlaceOnScreen()) : std::nullopt);
    // Leaving the field keeps the unfinished syllable as part of the value.
    SetValue(value_ + std::exchange(unfinished_, {}));
    // SetValue shows nothing when the value stays the same, but the caret and the hint have
    // changed.
    Show();
}

void TextInput::OnInput(const std::string& typed) {
    if (!isSelected_) return;
    unfinished_.clear();
    SetValue(value_ + typed);
    Show();
}

void TextInput::OnCompose(const std::string& unfinished) {
    if (!isSelected_) return;
    unfinished_ = unfinished;
    Show();
}

void TextInput::OnKey(Key key) {
    if (!isSelected_) return;
    if (key == Key::backspace && !value_.empty() && unfinished_.empty()) {  // else the input method takes it back
        // Decoded first, so that one backspace removes a whole character and not one byte of it.
        std::u32string characters = DecodeUtf8(value_);
        characters.pop_back();
        SetValue(EncodeUtf8(characters));
    } else if (key == Key::enter || key == Key::escape) {
        // Deselecting comes first, as it completes the value that `onSubmit` is to find.
        Touches::Select(nullptr);
        if (key == Key::enter) onSubmit.Notify();
    }
}

void TextInput::OnCreated() {
    Show();
}

void TextInput::OnDisabled() {
    if (!isSelected_) return;
    // Already deselected here, so an OnSelect that follows from the next line does nothing.
    OnSelect(false);
    Touches::Select(nullptr);
}

std::string TextInput::Allowed(std::string_view text) const {
    std::u32string characters = DecodeUtf8(text);
    std::erase_if(characters, [](char32_t character) { return character < ' '; });
    // The limit counts characters, not bytes.
    if (characterLimit > 0) characters = characters.substr(0, characterLimit);
    return EncodeUtf8(characters);
}

Rect TextInput::PlaceOnScreen() const {
    const Ref<UiRoot> root = object().GetAbove<UiRoot>();
    const std::optional<Rect> rect = localRect();
    if (!root || !rect) return {};
    const auto onScreen = [&](Vec2 corner) { return root->WorldToScreen(object().ToWorld(Vec3(corner, 0))); };
    return Rect::Between(onScreen(rect->min()), onScreen(rect->max()));
}

void TextInput::Show() {
    if (hint) hint->SetActive(value_.empty() && !isSelected_);
    if (!label) return;
    label->readsMarkup = false;
    label->showsCaret = isSelected_;
    label->SetText(Allowed(value_ + unfinished_));
}

}  // namespace engine
