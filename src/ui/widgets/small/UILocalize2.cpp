#include "ui/widgets/small/UILocalize2.h"

#include "core/text/Localization2.h"
#include "engine/platform/Device.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"

void UILocalize2::OnLocalize() {
    if (key.empty()) return;
    if (!key.starts_with('@')) key = "@" + key;
    if (const std::string text = Localization2::Get(key); !IsSet(text)) SetValue(text);
}

void UILocalize2::SetValue(const std::string& value) {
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
    curValue_ = value;
}

void UiPlatformLocalize::OnCreated() {
    const engine::Platform platform = engine::Device::Get().platform;
    const bool isApple = platform == engine::Platform::iosPlayer || platform == engine::Platform::appleTv;
    object().Get<engine::Label>()->SetText(Localization2::Get(isApple ? labelIOS : labelAOS));
}
