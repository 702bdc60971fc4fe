/*
 * Runs the offer as a race between a countdown and the player's choice. A choice stops the count,
 * and the way then leads through a server request to Rollback or Close, or back to a fresh count
 * when a popup or video comes to nothing. Both outcomes set isDecided_, and whichever comes first
 * shuts out the other. Init has to supply the price and both callbacks before anything can be
 * chosen.
 */
#include "ui/ingame/revive/PanelGameRollbackBuyConfirm.h"

#include "core/numbers/MathUtil.h"
#include "engine/ui/Label.h"
#include "enginekit/sound/SoundPlayBase.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/Payloads.h"
#include "model/records/DMoney.h"
#include "model/records/DUserMe.h"
#include "panels/shop/money/PanelNeedCube.h"
#include "play/car/params/ReviveParam.h"
#include "scenes/looks/Base3DView.h"
#include "server/GSApi.h"
#include "services/ads/AdControl.h"
#include "services/ads/AdRewardVideoUtil.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/PopupControl.h"
#include "ui/widgets/LabelStyleBuyable.h"

namespace {

using Offer = PanelGameRollbackBuyConfirm;

constexpr char ReviveItem[] = "REVIVE";  // in the analytics

int FreeRevives() {
    return G.ME->GetItemCount(TYPE_REWARD::revive);
}

}  // namespace

void Offer::Init(int priceIndex, Delegate<void(TYPE_REVIVE)> onRollback, Action onCancel) {
    const auto& prices = G.PRICE->retryRevives;
    // Offers past the end of the list cost the last price: with three prices, index 5 becomes 2.
    prodMoney_ = prices[std::clamp(priceIndex, 0, static_cast<int>(prices.size()) - 1)];
    lblCubePriceStyle->Init(lblPrice);
    lblCubePriceStyle->SetData(TYPE_MONEY::cube, prodMoney_.price);
    onRollback_ = std::move(onRollback);
    onCancel_ = std::move(onCancel);
}

void Offer::OnClick_Play() {
    if (isDecided_) return;
    // The count must rest while a request or a popup is up, or it would run out and decline in the
    // meantime.
    StopCount();
    // A free revive goes before money, and skips the tracking of a buy.
    if (FreeRevives() > 0) return ProcBuy();
    if (G.MONEY->IsBuyable(prodMoney_)) return RequestReviveByMoney();
    // Only a lack of gems leads to the popup; with another currency the count starts again.
    prodMoney_.type == TYPE_MONEY::cube ? OfferGems() : StartCount();
}

void Offer::OnClick_Watch() {
    if (isDecided_) return;
    StopCount();
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    PopupControl::ToggleAdLoadingPopup(true);
    // The screens opened above are closed even if the panel has gone by then; only the rest needs
    // it.
    const auto onEnd = [self = Ref(this)](bool isWatched) {
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        PopupControl::ToggleAdLoadingPopup(false);
        if (self) self->OnVideoEnded(isWatched);
    };
    AdRewardVideoUtil::Show(AdRewardVideoUtil::AdRewardVideoLocation::revive, onEnd);
}

void Offer::OnClick_Tap() {
    // countdown_ is the number to show next. While the label says 10 it is 9, so a tap shows 8,
    // and the next tick shows 8 again. At 0 a tap does nothing.
    if (countdown_ > 0) countLabel->SetText(std::to_string(--countdown_));
}

void Offer::Close() {
    // The count, a failed request or a caller can all end up here; only the first decision calls
    // back.
    if (std::exchange(isDecided_, true)) return;
    StopCount();
    onCancel_();
    DestroyWithoutTween();
}

void Offer::Show() {
    BasePanel::Show();
    // The flag is tested last on purpose: while a shop is open the condition ends before the
    // exchange, so the purchase is kept for a later Show. Once read, it is cleared and cannot
    // revive twice.
    if (isDecided_ || openShopCube_ || openShopCoin_ || !std::exchange(purchaseMoneyForRevive_, false)) return;
    if (G.MONEY->IsBuyable(prodMoney_)) RequestReviveByMoney();
}

void Offer::InitPanel() {
    autoStartTween = false;
    freeRoot->SetActive(FreeRevives() > 0);
    noFreeRoot->SetActive(FreeRevives() <= 0);
    lblFreeCount->SetText(std::to_string(FreeRevives()));
    BasePanel::InitPanel();
    ShowCrashedCar();

    using enum PlimboEventType;
    for (const auto type : {OPEN_SHOP_CUBE, CLOSE_SHOP_CUBE, OPEN_SHOP_COIN, CLOSE_SHOP_COIN}) {
        Listen(type, &Offer::OnShopEvent);
    }
    StartTweenDelay([this] {
        // Whether a video can be had is read once here, and a restarted count does not ask again.
        widAdValid->SetActive(Zelkin::AdControl::available());
        widAdInvalid->SetActive(!widAdValid->activeSelf());
        btnTap->onClick.Add({this, &Offer::OnClick_Tap});
        countLabel->SetText(std::to_string(BEGIN_COUNT));
    });
}

void Offer::LazyStart() {
    BasePanel::LazyStart();
    StartCount();
}

// To the left or the right of the count.
void Offer::ShowCrashedCar() {
    plimboView->CreateModel(G.ME->car()->mid, false);
    plimboView->SetAnimation("Crash2");
    const bool isRight = Zelkin::MathUtil::RandomRange(0, 1) == 1;
    Vec3 place = plimboView->object().localPosition();
    place.x = isRight ? Zelkin::MathUtil::RandomRangeFloat(380, 580) : Zelkin::MathUtil::RandomRangeFloat(-580, -380);
    plimboView->object().SetLocalPosition(place);
}

void Offer::StartCount() {
    // Two routines at once would both lower countdown_, so the old one goes first. Each start
    // begins at ten again.
    StopCount();
    countdown_ = BEGIN_COUNT;
    // A popup may call back after the decision, when no count may run any more.
    if (!isDecided_) counting_ = StartRoutine(Count());
}

Routine Offer::Count() {
    // The numbers 10 to 0 are shown for a second each, so without taps it takes eleven seconds to
    // decline.
    while (countdown_ >= 0) {
        sfxContinue->Play();
        countLabel->SetText(std::to_string(countdown_--));
        co_await engine::Seconds(1);
    }
    Close();
}

void Offer::OfferGems() {
    const auto needCube = PopupControl::OpenPopup<PanelNeedCube>(TYPE_POPUP::needCube);
    // Without the popup nothing would call back, and the offer would stand still.
    if (!needCube) return StartCount();
    needCube->onClickClose = {this, &Offer::StartCount};
    // A purchase is only noted here; Show makes use of it once the shops are closed.
    needCube->onPurchase = {this, [this] { purchaseMoneyForRevive_ = true; }};
}

void Offer::RequestReviveByMoney() {
    Zelkin::AnalyticControl::TrackBuy(ReviveItem, 1, std::to_string(G.stageId));
    ProcBuy();
}

// Free and paid revives send the same request. Either reply takes the loading popup down.
void Offer::ProcBuy() {
    DRequestParam rp;
    rp.Add("stage", G.stageId);
    rp.Add("_price_", prodMoney_.price);
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().BuyRevive(rp, {this, &Offer::OnBought}, {this, &Offer::OnRequestFailed});
}

void Offer::OnVideoEnded(bool isWatched) {
    if (!isWatched) {
        const Ref<BasePanel> error = PopupControl::OpenPopup(TYPE_POPUP::adError);
        // The count waits until the error is closed, or starts at once if it could not open.
        if (!error) return StartCount();
        error->OnClosePanel = {this, &Offer::StartCount};
        return;
    }
    DRequestParam rp;
    rp.Add("scene", static_cast<int>(TYPE_AD_SCENE::revive));
    rp.Add("pcode", G.stageId);
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().ReportWatchAd(rp, {this, &Offer::OnWatchReported}, {this, &Offer::OnRequestFailed});
}

void Offer::OnBought(const Dict&) {
    PopupControl::ToggleMiniLoadingPopup(false);
    Zelkin::AnalyticControl::TrackUse(ReviveItem, 1, std::to_string(G.stageId));
    Rollback();
}

void Offer::OnWatchReported(const Dict&) {
    PopupControl::ToggleMiniLoadingPopup(false);
    Zelkin::AnalyticControl::TrackWatchAdsComplete(ReviveItem, Dict{{"code", std::to_string(G.stageId)}});
    Rollback();
}

void Offer::Rollback() {
    // A reply that arrives after Close changes nothing. The flag is set before onRollback_ runs,
    // so a Close from within that call cannot cancel as well.
    if (std::exchange(isDecided_, true)) return;
    StopCount();
    onRollback_(TYPE_REVIVE::watch);
    DestroyWithoutTween();
}

// A failed request counts as declining: onCancel_ runs, and there is no second try.
void Offer::OnRequestFailed(TYPE_ERROR_MSG) {
    PopupControl::ToggleMiniLoadingPopup(false);
    Close();
}

void Offer::OnShopEvent(const EUIEvent& event) {
    using enum PlimboEventType;
    // Opening sets the flag of its own shop and closing clears it, so Show can tell whether either
    // is still open.
    const bool isCube = event.type == OPEN_SHOP_CUBE || event.type == CLOSE_SHOP_CUBE;
    (isCube ? openShopCube_ : openShopCoin_) = event.type == OPEN_SHOP_CUBE || event.type == OPEN_SHOP_COIN;
}
