/*
 * Wires the three buttons to closing, paying or logging in, and runs the caller's actions for the
 * last two.
 */
#include "panels/shop/purchase/PanelWarnGuestPay.h"

#include "panels/settings/PanelSetting.h"

void PanelWarnGuestPay::OnClick_Pay() {
    DestroyWithoutTween();
    onClick_Play();
}

void PanelWarnGuestPay::OnClick_Login() {
    // If the settings do not open, the warning still closes, but onCloseSettingPopup is not run.
    if (const Ref<BasePanel> settings = PanelSetting::Open(PanelSetting::TabType::Account)) {
        settings->OnClosePanel = onCloseSettingPopup;
    }
    DestroyWithoutTween();
}

void PanelWarnGuestPay::OnCreated() {
    AddClick(btnClose, &PanelWarnGuestPay::Close);
    AddClick(btnPay, &PanelWarnGuestPay::OnClick_Pay);
    AddClick(btnLogin, &PanelWarnGuestPay::OnClick_Login);
}
