#include "panels/system/consent/PanelAgreement.h"

#include "core/text/Localization2.h"
#include "enginekit/device/DeviceUtil.h"

void PanelAgreement::Init(Delegate<void(bool)> onConfirm) {
    onConfirm_ = std::move(onConfirm);
    const bool mayRefuse = Zelkin::DeviceUtil::IsGDPRCountry();
    widGX->SetActive(mayRefuse);
    widXX->SetActive(!mayRefuse);
    StartTweenDelay();
}

void PanelAgreement::Close() {
    DestroyWithTween();
    std::exchange(onConfirm_, {})(confirmed_);
}

void PanelAgreement::InitPanel() {
    autoStartTween = false;
    AddClick(btnPrivacyPolicy, &PanelAgreement::OnClick_PrivacyPolicy);
    AddClick(btnGX_N, &PanelAgreement::OnClick_No);
    for (const auto& button : {btnGX_Y, btnXX_Y, btnXX_N}) AddClick(button, &PanelAgreement::OnClick_Yes);
    BasePanel::InitPanel();
}

void PanelAgreement::OnClick_Yes() {
    confirmed_ = true;
    Close();
}

void PanelAgreement::OnClick_No() {
    confirmed_ = false;
    Close();
}

void PanelAgreement::OnClick_PrivacyPolicy() {
    Zelkin::DeviceUtil::OpenUrl(Localization2::Get(l10nKeyPrivacyPolicy));
}
