// Takes a coupon's code. Whatever the server answers, the panel closes: for the rewards' cards, or for an error.
#pragma once

#include "engine/ui/TextInput.h"
#include "ui/common/PlainPanel.h"

class PanelCoupon : public PlainPanel {
public:
    void OnClick_Submit();

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelCoupon::btnClose);
        d.Field("lblField1", &PanelCoupon::lblField1);
        d.Field("lblField2", &PanelCoupon::lblField2);
        d.Field("lblField3", &PanelCoupon::lblField3);
        d.Field("lblField4", &PanelCoupon::lblField4);
        d.Field("btnSubmit", &PanelCoupon::btnSubmit);
    }

    Ref<engine::Button> btnClose, btnSubmit;
    Ref<engine::TextInput> lblField1;                        // holds the code
    Ref<engine::TextInput> lblField2, lblField3, lblField4;  // only submit it, and may be none

private:
    void InitPanel() override;
    void OnVerifyCoupon_Complete(const Dict& reply);
    void OnVerifyCoupon_Error(int code);
};
