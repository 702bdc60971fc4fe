// What a pack of coins and a pack of gems on a shelf have in common.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

struct DProdShown;

class ItemShopMoney : public Component {
public:
    virtual void OnClick_Buy() = 0;

    static void Describe(auto& d) {
        d.Field("btnBuy", &ItemShopMoney::btnBuy);
        d.Field("lblName", &ItemShopMoney::lblName);
        d.Field("lblDesc", &ItemShopMoney::lblDesc);
        d.Field("lblCount", &ItemShopMoney::lblCount);
        d.Field("lblPrice", &ItemShopMoney::lblPrice);
        d.Field("sprIcon", &ItemShopMoney::sprIcon);
        d.Field("widSale", &ItemShopMoney::widSale);
        d.Field("widPupular", &ItemShopMoney::widPupular);
        d.Field("widBest", &ItemShopMoney::widBest);
        d.Operation("OnClick_Buy", &ItemShopMoney::OnClick_Buy);
    }

    Ref<engine::Button> btnBuy;
    Ref<engine::Label> lblName, lblDesc, lblCount, lblPrice;
    std::vector<Ref<Object>> sprIcon;  // from the smallest heap up
    Ref<Object> widSale, widPupular, widBest;

protected:
    /// All but the price.
    void ShowProduct(const DProdShown& product, int iconIndex);
};
