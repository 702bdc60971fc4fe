#include "ui/PopupControl.h"

#include "StandIn.h"
#include "constants/Constants.h"
#include "engine/assets/Templates.h"
#include "engine/base/Session.h"
#include "model/settings/VQSettings.h"
#include "ui/CommonErrorPanel.h"

namespace PopupControl {
namespace {

struct MiniLoading {
    bool isShown = false;
};

}  // namespace

Ref<BasePanel> OpenPopup(TYPE_POPUP type) {
    std::optional<std::string> path = VQSettings::config().GetSpecificPanel(type);
    if (!path && Constants::PANELS().contains(type)) path = Constants::PANELS().at(type);
    return CreatePopup(type, path.value_or(""), true);
}

Ref<BasePanel> CreatePopup(TYPE_POPUP type, const std::string& path, bool) {
    StandIn("PopupControl.CreatePopup");
    Ref<Object> original = engine::Templates::Find(path);
    if (original && original->Get<BasePanel>()) return original->Instantiate()->Get<BasePanel>();
    Log::Warn("there is no panel '{}' for {}", path, engine::EnumName(type));
    return {};
}

Ref<CommonErrorPanel> OpenErrorPopup() {
    StandIn("PopupControl.OpenErrorPopup");
    return Object::Create("CommonErrorPanel")->Add<CommonErrorPanel>();
}

void CloseBlockPopup(TYPE_BLOCK_SCREEN) {
    StandIn("PopupControl.CloseBlockPopup");
}

void ToggleMiniLoadingPopup(bool show) {
    StandIn("PopupControl.ToggleMiniLoadingPopup");
    engine::PerSession<MiniLoading>().isShown = show;
}

bool isMiniLoadingShown() {
    return engine::PerSession<MiniLoading>().isShown;
}

}  // namespace PopupControl
