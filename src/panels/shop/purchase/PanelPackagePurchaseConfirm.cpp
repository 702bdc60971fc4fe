/*
 * Shows one package and takes it through payment to the result panel. The buy button goes one of
 * two ways, by the product's money type: cash is paid in the store before Buy is called on the
 * product, while other money is checked against the balance and goes to Buy at once. Both ways end
 * in Deliver, which puts the result panel in place of this one. Closing and delivering share
 * isCloseFired_, which keeps further taps from starting a purchase.
 */
#include "panels/shop/purchase/PanelPackagePurchaseConfirm.h"

#include "model/G.h"
#include "model/records/DMoney.h"
#include "model/records/DPrice.h"
#include "panels/shop/money/OfferMoney.h"
#include "panels/shop/packs/EventShopPurchaseWay.h"
#include "panels/shop/purchase/PanelPackagePurchaseResult.h"
#include "panels/shop/purchase/Purchases.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/PopupControl.h"

void PanelPackagePurchaseConfirm::Open(const EventShopProduct& data) {
    const auto panel = PopupControl::OpenPopup<PanelPackagePurchaseConfirm>(TYPE_POPUP::packagePurchaseConfirm);
    if (panel) panel->Init(data);
}

void PanelPackagePurchaseConfirm::Init(const EventShopProduct& data) {
    data_ = data;
    StartTweenDelay([this] {
        DealCards(data_.rewardList);
        lbName->SetText(data_.name);
        purchaseWay->Init(data_);
    });
}

void PanelPackagePurchaseConfirm::OnClick_Buy() {
    if (isCloseFired_ || PopupControl::IsLoading()) return;
    data_.moneyType == TYPE_MONEY::cash ? RequestPurchaseByCash() : RequestPurchaseByGoods();
}

void PanelPackagePurchaseConfirm::Close() {
    isCloseFired_ = true;
    DestroyWithTween();
}

void PanelPackagePurchaseConfirm::InitPanel() {
    AddClick(btnBuy, &PanelPackagePurchaseConfirm::OnClick_Buy);
    PanelPackageCards::InitPanel();
}

void PanelPackagePurchaseConfirm::RequestPurchaseByGoods() {
    if (!G.MONEY->IsBuyable(data_.cost())) return OfferMoney(data_.cost());

    const auto onBought = [this] {
        Zelkin::AnalyticControl::TrackBuyComplete(data_.analyticsItem(), 1);
        Deliver();
    };
    PopupControl::ToggleMiniLoadingPopup(true);
    Zelkin::AnalyticControl::TrackBuy(data_.analyticsItem(), 1);
    data_.Buy({this, onBought});
}

void PanelPackagePurchaseConfirm::RequestPurchaseByCash() {
    const Action deliver{this, &PanelPackagePurchaseConfirm::Deliver};
    // This callback has no owner and holds its own copy of the product, so Buy still runs if the
    // panel has gone. Only `deliver`, which works on the panel, is tied to it.
    Purchases::PayInStore(data_.sid, [product = data_, deliver] { product.Buy(deliver); });
}

void PanelPackagePurchaseConfirm::Deliver() {
    PopupControl::ToggleMiniLoadingPopup(false);
    isCloseFired_ = true;
    DestroyWithoutTween();
    const auto result = PopupControl::OpenPopup<PanelPackagePurchaseResult>(TYPE_POPUP::packagePurchaseResult);
    if (result) result->Init(data_.rewardList, TYPE_POPUP::buyCompleteEventShop, data_.name);
}
