#include "Opener.h"
#include "core/text/Localization2.h"
#include "panels/settings/account/PanelSocialLoginConfirm.h"
#include "panels/settings/outside/PanelNotice.h"
#include "panels/settings/outside/PanelWebViewBase.h"
#include "ui/PopupControl.h"

namespace SettingOpeners {

const Opener signInPrompt("signInPrompt", [](const std::string&) {
    PopupControl::OpenPopup<PanelSocialLoginConfirm>(TYPE_POPUP::SocialLoginConfirm)
        ->Init(PanelSocialLoginConfirm::SocialType::Friend, false);
});

// The words are the key of the address.
const Opener webPage("webPage", [](const std::string& key) { PanelWebViewBase::Open(Localization2::Get(key), true); });

const Opener lobbyNotice("lobbyNotice", [](const std::string&) {
    const DNotice notice(TYPE_NOTICE::events, "https://plimbo.example/en/community", "");
    PopupControl::OpenPopup<PanelNotice>(TYPE_POPUP::notice)->Init(notice, true);
});

}  // namespace SettingOpeners
