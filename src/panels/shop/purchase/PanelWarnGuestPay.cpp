#include "panels/shop/purchase/PanelWarnGuestPay.h"

#include "StandIn.h"
#include "ui/PopupControl.h"

void PanelWarnGuestPay::OnClick_Pay() {
    DestroyWithoutTween();
    onClick_Play();
}

void PanelWarnGuestPay::OnClick_Login() {
    if (const Ref<BasePanel> settings = PopupControl::OpenPopup(TYPE_POPUP::setting)) {
        StandIn("PanelSetting.Init");  // on its account tab
        settings->OnClosePanel = onCloseSettingPopup;
    }
    DestroyWithoutTween();
}

void PanelWarnGuestPay::OnCreated() {
    AddClick(btnClose, &PanelWarnGuestPay::Close);
    AddClick(btnPay, &PanelWarnGuestPay::OnClick_Pay);
    AddClick(btnLogin, &PanelWarnGuestPay::OnClick_Login);
}
