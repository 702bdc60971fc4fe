/*
 * Asks whether to quit and fetches a promotion meanwhile. `InitPanel` wires the buttons, requests
 * the promotion's data and starts the opening; `OnGetPopup` is the callback of that request and
 * loads the picture into `texImage`.
 */
#include "ui/common/PanelExitApp.h"

#include "core/text/Localization2.h"
#include "engine/platform/App.h"
#include "enginekit/device/DeviceUtil.h"
#include "flow/login/GSStatus.h"
#include "storage/transfer/RequestUtil.h"

void PanelExitApp::InitPanel() {
    autoStartTween = false;
    AddClick(btnCancel, &PanelExitApp::OnClick_No);
    AddClick(btnQuit, &PanelExitApp::OnClick_Yes);
    AddClick(btnImage, &PanelExitApp::OnClick_Link);
    AddClick(btnPage, &PanelExitApp::OnClick_Page);
    GSStatus::impl().GetEndingPromotionData({this, &PanelExitApp::OnGetPopup});
    BasePanel::InitPanel();
    StartTweenDelay();
}

void PanelExitApp::OnClick_Yes() {
    engine::App::Get().Quit();
}

void PanelExitApp::OnGetPopup() {
    // The answer may come during the opening, so the picture waits for its end.
    DoAfterTweenCompleted([this] {
        if (texImage && !urlImg.empty()) RequestUtil::Texture(urlImg, texImage);
    });
}

void PanelExitApp::OnClick_Link() {
    Zelkin::DeviceUtil::OpenUrl(urlLink);
}

void PanelExitApp::OnClick_Page() {
    Zelkin::DeviceUtil::OpenUrl(Localization2::Get("@LINK_FB"));
}
