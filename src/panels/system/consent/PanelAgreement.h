// Asks at the first start for consent to the terms and to personalised ads. Only where the European rules apply can
// the answer be no. The back key does not close it.
#pragma once

#include "ui/BasePanel.h"

#include <string>

class PanelAgreement : public BasePanel {
public:
    /// `onConfirm` hears the answer as the panel begins to close.
    void Init(Delegate<void(bool)> onConfirm);
    void Close() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnPrivacyPolicy", &PanelAgreement::btnPrivacyPolicy);
        d.Field("l10nKeyPrivacyPolicy", &PanelAgreement::l10nKeyPrivacyPolicy);
        d.Field("widGX", &PanelAgreement::widGX);
        d.Field("btnGX_Y", &PanelAgreement::btnGX_Y);
        d.Field("btnGX_N", &PanelAgreement::btnGX_N);
        d.Field("widXX", &PanelAgreement::widXX);
        d.Field("btnXX_Y", &PanelAgreement::btnXX_Y);
        d.Field("btnXX_N", &PanelAgreement::btnXX_N);
    }

    Ref<engine::Button> btnPrivacyPolicy;
    std::string l10nKeyPrivacyPolicy = "@g.privacypolicy.url";
    Ref<Object> widGX;  // under the European rules
    Ref<engine::Button> btnGX_Y, btnGX_N;
    Ref<Object> widXX;  // elsewhere: both buttons accept
    Ref<engine::Button> btnXX_Y, btnXX_N;

private:
    void InitPanel() override;
    void OnClick_Yes();
    void OnClick_No();
    void OnClick_PrivacyPolicy();

    bool confirmed_ = true;
    Delegate<void(bool)> onConfirm_;
};
