/*
 * Sells gems for a store payment or for a watched video. A paid row goes through the panel to
 * PayInStore, which on success books the purchase with BuyCube and shows the card; a video row
 * runs RewardedVideo and shows the card itself. RequestInfo asks for the products at the start,
 * and again on the event that a locked row gives its timer to dispatch. ShowAvailability works out
 * from the tickets and the ad service what a row shows.
 */
#include "panels/shop/shelves/PanelShopCube.h"

#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DFreeAdTickets.h"
#include "panels/shop/purchase/Purchases.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "server/balance/Basics.h"
#include "services/ads/AdControl.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/PopupControl.h"
#include "ui/common/RewardedVideo.h"
#include "ui/widgets/RemainTimer.h"

void PanelShopCube::OnClick_Buy(const DProdShown& product) {
    if (PopupControl::IsLoading()) return;
    // Product ids are one above the index of their store id: "1" reads index 0.
    const std::string storeId(Balance::PROD_CUBE_SID.at(Value(product.id).AsInt() - 1));
    const Action show{this, [this, product] { Purchases::ShowBought(TYPE_REWARD::cube, product.amount, onPurchase); }};
    // Has no owner and copies the product code, so BuyCube runs even if the shop has gone. `show`
    // is tied to the panel, since it reads onPurchase.
    Purchases::PayInStore(storeId, [code = product.id, show] {
        DRequestParam rp;
        rp.Add("pcode", code);
        GSApi::local().BuyCube(rp);
        show();
    });
}

void PanelShopCube::InitPanel() {
    Listen(PlimboEventType::CUBE_SHOP_AD_ITEM_ENABLED, &PanelShopCube::OnCubeShopAdItemEnabled);
    RequestInfo();
    PanelShopBase::InitPanel();
    G.DispatchEvent(EventCreator::OpenShop_Cube());
}

void PanelShopCube::OnLeaving() {
    G.DispatchEvent(EventCreator::CloseShop_Cube());
}

void PanelShopCube::CreateItems(const Dict& reply) {
    const List products = reply["items"].AsList();
    for (size_t i = 0; i < products.size(); ++i) {
        // The index reaches the size only when one more row is needed: with 6 rows and 7 products,
        // just the seventh is new. This keeps the rows in the order of the products.
        if (i == rows_.size()) rows_.push_back(AddRow<ItemShopCube>("Scene/PanelItems/ItemShopCube"));
        rows_[i]->Init(this, DProdCube(products[i].AsDict()));
    }
    ArrangeRows(std::ssize(rows_));
}

void PanelShopCube::RequestInfo() {
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().GetCubeShopProducts({this, &PanelShopCube::ProcInit_Complete},
                                      {this, &PanelShopCube::ProcInit_Error});
}

void ItemShopCube::Init(Ref<PanelShopCube> owner, const DProdCube& product) {
    owner_ = owner;
    info = product;
    ShowProduct(info, isAd() ? 0 : Value(info.icon).AsInt());
    lblPrice->object().SetActive(!isAd());
    lblPrice->SetText(info.formattedPrice);
    ShowAvailability();
}

void ItemShopCube::OnClick_Buy() {
    if (owner_) owner_->OnClick_Buy(info);
}

void ItemShopCube::OnClick_Ad() {
    const auto onGranted = [this](const Dict&) {
        Zelkin::AnalyticControl::TrackWatchAdsComplete("cube");
        // onPurchase is not passed on here, so unlike a paid purchase a video does not run it.
        Purchases::ShowBought(TYPE_REWARD::cube, info.amount);
        ShowAvailability();
    };
    RewardedVideo{RewardedVideo::Location::cubeshop, TYPE_AD_SCENE::cubeShop, Value(info.id).AsInt()}.Watch(
        {this, onGranted}, Purchases::ShowError);
}

bool ItemShopCube::IsLock() const {
    return isAd() && !G.AD_TICKET->CanUse(TYPE_REWARD::cube4H);
}

void ItemShopCube::ShowAvailability() {
    const bool hasAds = Zelkin::AdControl::available();
    // A paid row is not blocked. A video row is blocked when its tickets are used up or when no
    // ads are available, but the timer shows only in the first case and only while ads are
    // available.
    const bool isBlocked = IsLock() || (isAd() && !hasAds);
    block->SetActive(isBlocked);
    btnBuy->object().SetActive(!isAd());
    btnAd->object().SetActive(isAd() && !isBlocked);
    btnAdIcon->SetActive(isAd() && !isBlocked);
    adCountRoot->SetActive(!isBlocked);
    lblAdCount->SetText(std::to_string(G.AD_TICKET->GetCount(TYPE_REWARD::cube4H)));

    // A reused row may still be counting from an earlier reply, so the timer is stopped before
    // anything is decided.
    remainTimer->Stop();
    remainTimer->object().SetActive(hasAds && IsLock());
    if (!remainTimer->object().activeSelf()) return;
    remainTimer->Init([] { G.DispatchEvent(EventCreator::CubeShopAdItemEnabled()); });
    remainTimer->Set(G.AD_TICKET->GetRemainTime(TYPE_REWARD::cube4H));
}
