/*
 * Fills a shop row from its offer and starts the purchase on a tap. SetData works out whether the
 * offer is on sale and sets covers, button and countdown from that. A tap sends a package to its
 * confirmation panels, while a box is bought here, at once or after a video. ShowOpenedBox ends
 * both box paths: it shows the reward and sends the event that makes PanelEventShop reload.
 */
#include "panels/shop/packs/ItemEventShopList.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "panels/shop/packs/EventShopProductImage.h"
#include "panels/shop/packs/EventShopPurchaseWay.h"
#include "panels/shop/purchase/PanelOverlapPurchaseConfirm.h"
#include "panels/shop/purchase/PanelPackagePurchaseConfirm.h"
#include "panels/shop/purchase/PanelRandomBoxPurchaseResult.h"
#include "panels/shop/purchase/Purchases.h"
#include "services/ads/AdControl.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/PopupControl.h"
#include "ui/common/RewardedVideo.h"
#include "ui/widgets/RemainTimer.h"

namespace {

void ShowOpenedBox(const EventShopProduct& box) {
    const auto result = PopupControl::OpenPopup<PanelRandomBoxPurchaseResult>(TYPE_POPUP::randomBoxPurchaseResult);
    // at(0) throws for a box without rewards, so the offer must list at least one.
    if (result) result->Init(box.rewardList.at(0));
    PopupControl::ToggleMiniLoadingPopup(false);
    G.DispatchEvent(EventCreator::SuccessEventShopPurchase());
}

void OpenFreeBox(const EventShopProduct& box) {
    PopupControl::ToggleMiniLoadingPopup(true);
    // The callback holds its own copy of the box, since a reload may give the row another record
    // before the reply comes.
    box.Buy([box] {
        Zelkin::AnalyticControl::TrackBuyComplete(box.analyticsItem(), 1);
        ShowOpenedBox(box);
    });
}

void OpenBoxForVideo(const EventShopProduct& box) {
    const auto open = [box](const Dict&) {
        Zelkin::AnalyticControl::TrackWatchAdsComplete(box.analyticsItem());
        PopupControl::ToggleMiniLoadingPopup(true);
        box.Buy([box] { ShowOpenedBox(box); });
    };
    RewardedVideo{RewardedVideo::Location::packshop, TYPE_AD_SCENE::eventShop, Value(box.id).AsInt()}.Watch(
        open, Purchases::ShowError);
}

}  // namespace

void ItemEventShopList::SetData(ScrollViewItemBase::Data record) {
    ScrollViewItemBase::SetData(std::move(record));
    Data& product = realData();
    object().name = "Product" + product.id;  // for scripts to tap
    const bool isCash = product.moneyType == TYPE_MONEY::cash, isAd = product.moneyType == TYPE_MONEY::ad;
    const bool isOnSale = !product.block && (!isAd || Zelkin::AdControl::available());
    block->SetActive(!isOnSale && !isCash);
    blockPrepurchased->SetActive(!isOnSale && isCash);
    btnBuy->SetEnabled(isOnSale);
    overlapMark->SetActive(!isCash && !GetOverlapProductInfo().empty());

    // A reused row may still be counting down for its last offer.
    remainTimer->Stop();
    remainTimeObj->SetActive(isAd && !isOnSale);
    if (remainTimeObj->activeSelf()) ShowCountdown();

    const bool isGift = isAd || product.moneyType == TYPE_MONEY::free;
    lbName->SetText(isGift && !product.rewardList.empty() ? product.rewardList.front().name : product.name);
    productImage->Set(product.imgUrl, product.rewardList);
    purchaseWay->Init(product);
}

void ItemEventShopList::OnClick_Buy() {
    const Data& product = realData();
    if (product.productType == ProductType::Package) return BuyPackage();
    if (product.moneyType == TYPE_MONEY::free) return OpenFreeBox(product);
    if (product.moneyType == TYPE_MONEY::ad) return OpenBoxForVideo(product);
}

void ItemEventShopList::ShowCountdown() {
    // The end of the countdown just sends an event; PanelEventShop marks its offers outdated and
    // reloads them later.
    remainTimer->Init([] { G.DispatchEvent(EventCreator::EventShopItemEnabled()); });
    // With 3600 seconds to the free box and 600 to the next video this counts 600, or 3600 while
    // no ad can be shown.
    remainTimer->Set(Zelkin::AdControl::available() ? GetShortRemainBetweenFreeAndAd() : GetRemainToNextFree());
}

void ItemEventShopList::BuyPackage() const {
    const std::vector<DReward> owned = GetOverlapProductInfo();
    if (owned.empty()) return PanelPackagePurchaseConfirm::Open(realData());

    const auto warning = PopupControl::OpenPopup<PanelOverlapPurchaseConfirm>(TYPE_POPUP::overlapPurchaseConfirm);
    // With one of three rewards owned the last argument is true, with all three it is false.
    if (warning) warning->Init(owned.front(), realData(), owned.size() < realData().rewardList.size());
}
