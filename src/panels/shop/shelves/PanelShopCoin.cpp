/*
 * Sells coins against the player's balance. A tap goes from the row to the panel, which either
 * offers the missing money or opens a confirm panel, and a yes there leads to ProcBuy and its
 * request to the server. Success shows the bought card, while a refusal closes the shop. The
 * loading popup goes up before a request and comes down with its reply.
 */
#include "panels/shop/shelves/PanelShopCoin.h"

#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DMoney.h"
#include "panels/shop/money/OfferMoney.h"
#include "panels/shop/purchase/PanelBuyConfirm.h"
#include "panels/shop/purchase/Purchases.h"
#include "server/GSApi.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/PopupControl.h"
#include "ui/widgets/LabelStyleBuyable.h"

void PanelShopCoin::OnClick_Buy(const DProdCoin& product) {
    if (!G.MONEY->IsBuyable(product)) return OfferMoney(product.moneyType, product.price);
    const auto confirm = PopupControl::OpenPopup<PanelBuyConfirm>(TYPE_POPUP::buyConfirm);
    if (confirm) confirm->InitCoin(product, {this, [this, product] { ProcBuy(product); }});
}

void PanelShopCoin::InitPanel() {
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().GetCoinShopProducts({this, &PanelShopCoin::ProcInit_Complete},
                                      {this, &PanelShopCoin::ProcInit_Error});
    PanelShopBase::InitPanel();
    G.DispatchEvent(EventCreator::OpenShop_Coin());
}

void PanelShopCoin::OnLeaving() {
    G.DispatchEvent(EventCreator::CloseShop_Coin());
}

void PanelShopCoin::CreateItems(const Dict& reply) {
    const List products = reply["items"].AsList();
    // Adds a new row for each product and reuses none, which fits a shop that asks for its
    // products once, in InitPanel.
    for (const Value& product : products) {
        AddRow<ItemShopCoin>("Scene/PanelItems/ItemShopCoin")->Init(this, DProdCoin(product.AsDict()));
    }
    ArrangeRows(std::ssize(products));
}

void PanelShopCoin::ProcBuy(const DProdCoin& product) {
    const std::string item = "COIN_" + product.id;
    // The item name and the amount are copied, because `product` is a reference and the reply may
    // come after ProcBuy has returned.
    const auto onBought = [this, item, amount = product.amount](const Dict&) {
        PopupControl::ToggleMiniLoadingPopup(false);
        Zelkin::AnalyticControl::TrackBuyComplete(item, 1);
        Purchases::ShowBought(TYPE_REWARD::coin, amount, onPurchase);
    };
    const auto onRefused = [this](TYPE_ERROR_MSG) {
        PopupControl::ToggleMiniLoadingPopup(false);
        Close();
    };
    PopupControl::ToggleMiniLoadingPopup(true);
    Zelkin::AnalyticControl::TrackBuy(item, 1);
    DRequestParam rp;
    rp.Add("pcode", product.id);
    GSApi::impl().BuyCoin(rp, {this, onBought}, {this, onRefused});
}

void ItemShopCoin::Init(Ref<PanelShopCoin> owner, const DProdCoin& product) {
    owner_ = owner;
    info = product;
    // The icon code is one above the index of its picture: "3" gives 2.
    ShowProduct(info, Value(info.icon).AsInt() - 1);
    const auto style = object().Add<LabelStyleBuyable>();
    style->Init(lblPrice);
    style->SetData(info.moneyType, info.price);
}

void ItemShopCoin::OnClick_Buy() {
    // The owner is none until Init has run, and a tap then does nothing.
    if (owner_) owner_->OnClick_Buy(info);
}
