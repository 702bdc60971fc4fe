// Says that the coins do not reach, and offers the missing ones for gems, or the way to the coin shop. When the gems do
// not reach either it leads on to theirs, and can take up the purchase again on the way back.
#pragma once

#include "engine/ui/Label.h"
#include "model/enums/Screens.h"
#include "ui/BasePanel.h"

struct EUIEvent;
class LabelStyleBuyable;

class PanelNeedCoin : public BasePanel {
public:
    /// The whole price of what the player wants. Without it nothing is missing.
    void Init(int price) { price_ = price; }

    void OnClickBuy();
    void ClickBtn_Buy() { OnClickBuy(); }
    void OnClickShop();
    void OnClickClose() { Close(); }
    void Close() override { DestroyWithTween(); }
    /// Back from a shop it counts again, and closes when nothing is missing any more.
    void Show() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnBuy", &PanelNeedCoin::btnBuy);
        d.Field("btnShop", &PanelNeedCoin::btnShop);
        d.Field("btnClose", &PanelNeedCoin::btnClose);
        d.Field("lblCoinToBuy", &PanelNeedCoin::lblCoinToBuy);
        d.Field("lbCubePrice", &PanelNeedCoin::lbCubePrice);
    }

    Ref<engine::Button> btnBuy, btnShop, btnClose;
    Ref<engine::Label> lblCoinToBuy, lbCubePrice;

    Action onPurchase;            // after coins were bought in the coin shop
    Action onPurchaseByCube;      // after the missing coins were bought here
    Action onPurchaseNeededCube;  // back from the gem shop, with enough gems now

protected:
    void InitPanel() override;

private:
    void ShowFigures();
    bool HasEnoughGems() const;
    void OfferGems();
    void OnBought(const Dict& reply);
    void OnRefused(TYPE_ERROR_MSG);
    void OnShopEvent(const EUIEvent& event);

    Ref<LabelStyleBuyable> priceStyle_;
    int price_ = 0;
    int needCoin_ = 0;  // none once they are bought
    int needCube_ = 0;
    bool purchaseCubeForCoin_ = false;  // in the shop that this panel led to
    bool openShopCube_ = false, openShopCoin_ = false;
};
