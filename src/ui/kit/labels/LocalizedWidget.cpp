/*
 * Resolves a key and shows the result as the label's text or, where there is no label, as the
 * sprite's name. `curValue_` lets ShowKey skip a text that already stands.
 */
#include "ui/kit/labels/LocalizedWidget.h"

#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"

namespace Zelkin {

void LocalizedWidget::SetValue(const std::string& value) {
    if (value.empty()) return;
    if (Ref<engine::Label> label = object().Get<engine::Label>()) {
        // An input's own label shows what was typed; what it says before that is its hint.
        const Ref<engine::TextInput> input = object().GetAbove<engine::TextInput>(engine::Among::all);
        if (input && input->label == label && input->hint)
            label = input->hint->GetBelow<engine::Label>(engine::Among::all);
        label->SetText(value);
    } else if (const Ref<engine::Sprite> sprite = object().Get<engine::Sprite>()) {
        sprite->SetSpriteName(value);
        sprite->SizeToPicture();
    } else {
        return;
    }
    // Not reached when the object has neither label nor sprite, so a later ShowKey tries again.
    curValue_ = value;
}

void LocalizedWidget::ShowKey(std::string (*resolve)(std::string_view), const std::string& argument) {
    if (key.empty()) return;
    // Stored back into `key`, so later calls find it there. "title" with the argument "5" is
    // resolved as "@title|5".
    if (!key.starts_with('@')) key = "@" + key;
    const std::string text = resolve(argument.empty() ? key : key + "|" + argument);
    if (!IsSet(text)) SetValue(text);
}

}  // namespace Zelkin
