/*
 * Shows a price and runs the caller's callback if the player accepts. The callback waits in
 * onComplete_ until LazyDestroy, so it runs as the panel goes and not at the tap. InitCoin and
 * InitKey both go through Init and differ in texts and picture.
 */
#include "panels/shop/purchase/PanelBuyConfirm.h"

#include "core/text/Format.h"
#include "engine/ui/Localization.h"
#include "model/records/DProd.h"

void PanelBuyConfirm::Init(TYPE_MONEY moneyType, std::string title, std::string message, int price, Action onComplete) {
    onComplete_ = std::move(onComplete);
    AddClick(btnClose, &PanelBuyConfirm::OnClick_Close);
    AddClick(btnBuy, &PanelBuyConfirm::OnClick_Buy);
    lblTitle->SetText(std::move(title));
    lblMessage->SetText(std::move(message));
    // Every type other than cube gets the coin icon.
    sprPrice->SetSpriteName(moneyType == TYPE_MONEY::cube ? "Icon_Gem" : "Icon_Coin");
    lblPrice->SetText(ToText(price, "N0"));
}

void PanelBuyConfirm::InitCoin(const DProdCoin& product, Action onComplete) {
    Init(product.moneyType, engine::Localization::Get("@UI_DYN_SHOP_BUY_COIN_1"),
         engine::Localization::Get("@UI_DYN_SHOP_BUY_COIN_2"), product.price, std::move(onComplete));
    icon->SetActive(false);
    picCoins->texture = engine::Texture::Load("Images/ImgShop/Coins_" + product.icon);
    lblCoins->SetText(ToText(product.amount, "N0"));
}

void PanelBuyConfirm::InitKey(TYPE_MONEY moneyType, int price, Action onComplete) {
    Init(moneyType, engine::Localization::Get("@UI_DYN_SHOP_BUY_BATTERY_1"),
         engine::Localization::Get("@UI_DYN_SHOP_BUY_BATTERY_2"), price, std::move(onComplete));
}

void PanelBuyConfirm::OnClick_Buy() {
    isAccepted_ = true;
    DestroyWithTween();
}

void PanelBuyConfirm::Close() {
    // Without the callback LazyDestroy has nothing left to run, even if the tap on buy came first.
    onComplete_ = nullptr;
    DestroyWithTween();
}

void PanelBuyConfirm::LazyDestroy() {
    // exchange empties the field first, so the callback runs at most once.
    if (isAccepted_) engine::Guarded(std::exchange(onComplete_, {}));
    BasePanel::LazyDestroy();
}
