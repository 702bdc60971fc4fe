// Deals out, as cards, what a purchase or a coupon has brought. It cannot be left until the last card lies.
#pragma once

#include "panels/shop/purchase/PanelPackageCards.h"

class PanelPackagePurchaseResult : public PanelPackageCards {
public:
    /// `messagePanel` opens after the cards, unless it is `none`. Without a name the layout's own stays.
    void Init(std::vector<DReward> rewardList, TYPE_POPUP messagePanel, std::string name = "");
    void Close() override;

    static void Describe(auto& d) {
        PanelPackageCards::Describe(d);
        d.Field("objBtnShadow", &PanelPackagePurchaseResult::objBtnShadow);
    }

    Ref<Object> objBtnShadow;  // shows with the button; may be none

private:
    void ShowButton(bool show);
};
