#include "engine/ui/TextInput.h"

#include "engine/base/Utf8.h"
#include "engine/ui/Touches.h"

namespace engine {

void TextInput::SetValue(std::string_view value) {
    std::u32string characters = DecodeUtf8(value);
    std::erase_if(characters, [](char32_t character) { return character < ' '; });
    if (characterLimit > 0) characters = characters.substr(0, characterLimit);
    const std::string kept = EncodeUtf8(characters);
    if (std::exchange(value_, kept) == kept) return;
    Show();
    onChange.Notify();
}

void TextInput::OnSelect(bool isSelected) {
    isSelected_ = isSelected;
    Show();
}

void TextInput::OnInput(const std::string& typed) {
    if (enabled()) SetValue(value_ + typed);
}

void TextInput::OnKey(Key key) {
    if (!enabled()) return;
    if (key == Key::backspace && !value_.empty()) {
        std::u32string characters = DecodeUtf8(value_);
        characters.pop_back();
        SetValue(EncodeUtf8(characters));
    } else if (key == Key::enter) {
        Touches::Select(nullptr);
        onSubmit.Notify();
    }
}

void TextInput::OnCreated() {
    Show();
}

void TextInput::Show() {
    if (hint) hint->SetActive(value_.empty() && !isSelected_);
    if (!label) return;
    label->readsMarkup = false;
    label->showsCaret = isSelected_;
    label->SetText(value_);
}

}  // namespace engine
