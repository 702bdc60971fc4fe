/*
 * Opens the settings popup and initialises its sections from the callback given to
 * StartTweenDelay, passing over those that are none.
 */
#include "panels/settings/PanelSetting.h"

#include "panels/settings/sections/AccountSetting.h"
#include "panels/settings/sections/GameSetting.h"
#include "panels/settings/sections/SupportSetting.h"
#include "ui/PopupControl.h"

Ref<PanelSetting> PanelSetting::Open(TabType tabType) {
    const auto panel = PopupControl::OpenPopup<PanelSetting>(TYPE_POPUP::setting);
    if (panel) panel->Init(tabType);
    return panel;
}

void PanelSetting::Init(TabType) {
    StartTweenDelay([this] {
        if (gameSetting) gameSetting->Init();
        if (accountSetting) accountSetting->Init();
        if (supportSetting) supportSetting->Init();
    });
}

void PanelSetting::InitPanel() {
    // The tween is left to Init, which starts it through StartTweenDelay once the panel has been
    // opened.
    autoStartTween = false;
    AddClick(btnClose, &PanelSetting::OnClick_Close);
    BasePanel::InitPanel();
}
