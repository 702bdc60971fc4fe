// Says that the gems do not reach, and leads to the shop.
#pragma once

#include "ui/BasePanel.h"

class PanelNeedCube : public BasePanel {
public:
    void OnClickBuy();
    void OnClickClose() { Close(); }
    void Close() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Operation("OnClickBuy", &PanelNeedCube::OnClickBuy);
        d.Operation("OnClickClose", &PanelNeedCube::OnClickClose);
    }

    Action onPurchase;    // after gems were bought in the shop
    Action onClickClose;  // unless it is left for the shop
};
