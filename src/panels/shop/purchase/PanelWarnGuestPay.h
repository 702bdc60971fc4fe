// Warns a guest, before a payment, that what is bought stays on this device.
#pragma once

#include "ui/BasePanel.h"

class PanelWarnGuestPay : public BasePanel {
public:
    void OnClick_Pay();
    void OnClick_Login();
    void Close() override { DestroyWithTween(); }

    void OnCreated() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelWarnGuestPay::btnClose);
        d.Field("btnPay", &PanelWarnGuestPay::btnPay);
        d.Field("btnLogin", &PanelWarnGuestPay::btnLogin);
    }

    Ref<engine::Button> btnClose, btnPay, btnLogin;

    Action onClick_Play;         // goes on with the payment
    Action onCloseSettingPopup;  // back from the settings, signed in or not
};
