/*
 * Turns a price the player cannot pay into a number of missing coins and the gems that cover them,
 * then buys those coins or leads on to a shop. Init has to deliver the price before ShowFigures
 * runs, which InitPanel leaves to the delayed tween start. Shop events set two flags that hold
 * Show back while a shop is open; afterwards it counts afresh from the player's current money. A
 * request ends in OnBought or OnRefused, and both close the panel.
 */
#include "panels/shop/money/PanelNeedCoin.h"

#include "core/text/Format.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/Payloads.h"
#include "model/records/DMoney.h"
#include "model/records/DPrice.h"
#include "panels/shop/money/PanelNeedCube.h"
#include "panels/shop/shelves/PanelShopBase.h"
#include "server/GSApi.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/PopupControl.h"
#include "ui/widgets/LabelStyleBuyable.h"

namespace {

constexpr char MissingCoinsItem[] = "COIN_CUSTOM";  // in the analytics

}  // namespace

void PanelNeedCoin::OnClickBuy() {
    if (needCoin_ <= 0) return Close();
    if (!HasEnoughGems()) return OfferGems();

    PopupControl::ToggleMiniLoadingPopup(true);
    Zelkin::AnalyticControl::TrackBuy(MissingCoinsItem, needCoin_);
    DRequestParam rp;
    rp.Add("amount", needCoin_);
    GSApi::impl().BuyCoinAmount(rp, {this, &PanelNeedCoin::OnBought}, {this, &PanelNeedCoin::OnRefused});
}

void PanelNeedCoin::OnClickShop() {
    if (const auto shop = PopupControl::OpenPopup<PanelShopBase>(TYPE_POPUP::coinShop)) shop->onPurchase = onPurchase;
}

void PanelNeedCoin::Show() {
    BasePanel::Show();
    // needCoin_ is still 0 in a Show that comes before any figures, and 0 again once OnBought has
    // run; neither case may count or close here.
    if (openShopCoin_ || openShopCube_ || needCoin_ == 0) return;
    ShowFigures();  // every shop has a tab that leads to coins
    if (needCoin_ == 0) return Close();
    // The flag is spent even when the gems still fall short, so a later return does not resume the
    // purchase by itself.
    if (std::exchange(purchaseCubeForCoin_, false) && HasEnoughGems()) onPurchaseNeededCube();
}

void PanelNeedCoin::InitPanel() {
    autoStartTween = false;
    AddClick(btnBuy, &PanelNeedCoin::OnClickBuy);
    AddClick(btnShop, &PanelNeedCoin::OnClickShop);
    AddClick(btnClose, &PanelNeedCoin::OnClickClose);
    using enum PlimboEventType;
    for (const auto type : {OPEN_SHOP_CUBE, CLOSE_SHOP_CUBE, OPEN_SHOP_COIN, CLOSE_SHOP_COIN}) {
        Listen(type, &PanelNeedCoin::OnShopEvent);
    }
    priceStyle_ = lbCubePrice->object().Add<LabelStyleBuyable>();
    priceStyle_->Init(lbCubePrice);
    BasePanel::InitPanel();
    StartTweenDelay({this, &PanelNeedCoin::ShowFigures});
}

void PanelNeedCoin::ShowFigures() {
    const int coinsPerGem = G.PRICE->cube.price;
    needCoin_ = std::max(0, price_ - G.MONEY->coin);
    // Rounds up to whole gems: 250 missing coins at 100 per gem give (250 + 99) / 100 = 3, and the
    // label shows 300. The rate must not be 0.
    needCube_ = (needCoin_ + coinsPerGem - 1) / coinsPerGem;
    lblCoinToBuy->SetText(ToText(needCube_ * coinsPerGem, "N0"));

    priceStyle_->SetData(TYPE_MONEY::cube, needCube_);
}

bool PanelNeedCoin::HasEnoughGems() const {
    return G.MONEY->cube >= needCube_;
}

void PanelNeedCoin::OfferGems() {
    const auto needCube = PopupControl::OpenPopup<PanelNeedCube>(TYPE_POPUP::needCube);
    // This just notes the purchase; Show acts on it when the player is back.
    if (needCube) needCube->onPurchase = {this, [this] { purchaseCubeForCoin_ = true; }};
}

void PanelNeedCoin::OnBought(const Dict&) {
    PopupControl::ToggleMiniLoadingPopup(false);
    Zelkin::AnalyticControl::TrackBuyComplete(MissingCoinsItem, std::exchange(needCoin_, 0));
    onPurchaseByCube();
    Close();
}

void PanelNeedCoin::OnRefused(TYPE_ERROR_MSG) {
    PopupControl::ToggleMiniLoadingPopup(false);
    Close();
}

void PanelNeedCoin::OnShopEvent(const EUIEvent& event) {
    using enum PlimboEventType;
    const bool isCube = event.type == OPEN_SHOP_CUBE || event.type == CLOSE_SHOP_CUBE;
    (isCube ? openShopCube_ : openShopCoin_) = event.type == OPEN_SHOP_CUBE || event.type == OPEN_SHOP_COIN;
}
