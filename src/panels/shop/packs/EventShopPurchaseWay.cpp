/*
 * Dresses the buy button for one offer. Init first turns on the matching face, then fills in a
 * price for the types that have one, either the store's localized text or an amount with its
 * currency icon. OnCreated has to come first, because the label style that both price paths use is
 * made there.
 */
#include "panels/shop/packs/EventShopPurchaseWay.h"

#include "panels/shop/packs/EventShopProduct.h"
#include "services/store/IAPControl.h"
#include "ui/widgets/LabelStyleBuyable.h"
#include "ui/widgets/WidgetUtil.h"

void EventShopPurchaseWay::Init(const EventShopProduct& data) {
    WidgetUtil::ToggleItems(purchaseWayList, GetPurchaseWayType(data.moneyType), /*onlyOne=*/true);
    if (data.moneyType == TYPE_MONEY::free || data.moneyType == TYPE_MONEY::ad) return;
    data.moneyType == TYPE_MONEY::cash ? SetCashPrice(data.sid) : SetGoodsPrice(data.moneyType, data.price);
}

int EventShopPurchaseWay::GetPurchaseWayType(TYPE_MONEY moneyType) {
    // Anything but free and ad, cash included, shares place 0, the price.
    return moneyType == TYPE_MONEY::free ? 1 : moneyType == TYPE_MONEY::ad ? 2 : 0;
}

void EventShopPurchaseWay::SetCashPrice(const std::string& sid) {
    ShowPriceLabel(TYPE_MONEY::cash);
    lbCashPrice->SetText(Zelkin::IAPControl::GetLocalizedPrice(sid));
    labelStyleBuyable_->SetCashData();
}

void EventShopPurchaseWay::SetGoodsPrice(TYPE_MONEY moneyType, int price) {
    ShowPriceLabel(moneyType);
    labelStyleBuyable_->SetData(moneyType, price);
}

void EventShopPurchaseWay::SetGoodsType(TYPE_MONEY moneyType) {
    // Cash matches none of these, so all three icons go off.
    coin->SetActive(moneyType == TYPE_MONEY::coin);
    gem->SetActive(moneyType == TYPE_MONEY::cube);
    blackGem->SetActive(moneyType == TYPE_MONEY::bube);
}

void EventShopPurchaseWay::OnCreated() {
    labelStyleBuyable_ = object().Add<LabelStyleBuyable>();
    labelStyleBuyable_->Init(lbNormalPrice);
}

void EventShopPurchaseWay::ShowPriceLabel(TYPE_MONEY moneyType) {
    SetGoodsType(moneyType);
    lbNormalPrice->object().SetActive(moneyType != TYPE_MONEY::cash);
    lbCashPrice->object().SetActive(moneyType == TYPE_MONEY::cash);
}
