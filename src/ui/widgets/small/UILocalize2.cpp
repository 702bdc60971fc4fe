/*
 * Looks the text up once, at creation, for the label on its own object; nothing here repeats it
 * when the language changes.
 */
#include "ui/widgets/small/UILocalize2.h"

#include "core/text/Localization2.h"
#include "engine/platform/Device.h"
#include "engine/ui/Label.h"

void UiPlatformLocalize::OnCreated() {
    const engine::Platform platform = engine::Device::Get().platform;
    const bool isApple = platform == engine::Platform::iosPlayer || platform == engine::Platform::appleTv;
    object().Get<engine::Label>()->SetText(Localization2::Get(isApple ? labelIOS : labelAOS));
}
