// Asks before coins or keys are bought. The purchase itself is the caller's.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "model/enums/Economy.h"
#include "ui/BasePanel.h"

struct DProdCoin;

class PanelBuyConfirm : public BasePanel {
public:
    /// After a yes, `onComplete` runs when the panel has closed.
    void Init(TYPE_MONEY moneyType, std::string title, std::string message, int price, Action onComplete);
    void InitCoin(const DProdCoin& product, Action onComplete);
    void InitKey(TYPE_MONEY moneyType, int price, Action onComplete);

    void OnClick_Buy();
    void Close() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelBuyConfirm::btnClose);
        d.Field("btnBuy", &PanelBuyConfirm::btnBuy);
        d.Field("lblTitle", &PanelBuyConfirm::lblTitle);
        d.Field("lblMessage", &PanelBuyConfirm::lblMessage);
        d.Field("sprPrice", &PanelBuyConfirm::sprPrice);
        d.Field("lblPrice", &PanelBuyConfirm::lblPrice);
        d.Field("icon", &PanelBuyConfirm::icon);
        d.Field("picCoins", &PanelBuyConfirm::picCoins);
        d.Field("lblCoins", &PanelBuyConfirm::lblCoins);
    }

    Ref<engine::Button> btnClose, btnBuy;
    Ref<engine::Label> lblTitle, lblMessage, lblPrice;
    Ref<engine::Sprite> sprPrice;

    Ref<Object> icon;  // gives way to a picture of the coins, and their number
    Ref<engine::Picture> picCoins;
    Ref<engine::Label> lblCoins;

protected:
    void LazyDestroy() override;

private:
    Action onComplete_;
    bool isAccepted_ = false;  // or else another question has taken its place
};
