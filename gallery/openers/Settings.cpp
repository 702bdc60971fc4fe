/*
 * Opens the settings' sign-in prompt, web pages and lobby notice. The notice is built here and its
 * picture comes from the game's own resources, so nothing has to be fetched for it.
 */
#include "Opener.h"
#include "core/text/Localization2.h"
#include "panels/settings/account/PanelSocialLoginConfirm.h"
#include "panels/settings/outside/PanelNotice.h"
#include "panels/settings/outside/PanelWebViewBase.h"
#include "storage/ResourceAssetProvider.h"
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
    const auto panel = PopupControl::OpenPopup<PanelNotice>(TYPE_POPUP::notice);
    // In place of a download: a square of the prologue's painting.
    Zelkin::ResourceAssetProvider::SetTexture(panel->sprTexture, "Prologue", "Images");
    // Full width and 1080 / 1920 = 0.5625 of the height, from 0.18 to 0.7425: a square if the
    // painting is 1080 by 1920. The f keeps the division from being done in whole numbers, which
    // would give 0.
    panel->sprTexture->uv = {0, 0.18f, 1, 1080 / 1920.f};
    // Follows the texture, so that the picture is in place when the notice is set up.
    panel->Init(notice, true);
});

}  // namespace SettingOpeners
