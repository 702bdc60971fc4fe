/*
 * Brings the purchase and the video to one ending, OnSuccess_Continue, which sets the static flags
 * of DCrazyLobby and leaves for the lobby. A free retry and a paid one send the same request
 * through ProcBuy. A failed request only closes the panel, so the flags stay as they were.
 */
#include "panels/modes/retry/PanelCrazyContinue.h"

#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DMoney.h"
#include "model/records/DPrice.h"
#include "model/records/DUserMe.h"
#include "panels/shop/money/OfferMoney.h"
#include "play/Game.h"
#include "scenes/SceneChanger.h"
#include "server/GSApi.h"
#include "services/ads/AdControl.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/PopupControl.h"
#include "ui/common/RewardedVideo.h"

namespace {

constexpr char RetryItem[] = "RETRY_CRAZY";  // in the analytics

int FreeRetries() {
    return G.ME->GetItemCount(TYPE_REWARD::retryCrazy);
}

}  // namespace

void PanelCrazyContinue::OnClick_Play() {
    // Free retries go first: with one left, neither the money check nor the purchase tracking
    // runs.
    if (FreeRetries() > 0) return ProcBuy();
    if (!G.MONEY->IsBuyable(G.PRICE->retryCrazy)) return OfferMoney(G.PRICE->retryCrazy);
    Zelkin::AnalyticControl::TrackBuy(RetryItem, 1, std::to_string(G.stageId));
    ProcBuy();
}

void PanelCrazyContinue::OnClick_Watch() {
    const RewardedVideo video{RewardedVideo::Location::retryCrazy, TYPE_AD_SCENE::retryCrazy, G.LOBBY_CRA->id};
    video.Watch({this, &PanelCrazyContinue::OnWatched}, {this, &PanelCrazyContinue::Close});
}

void PanelCrazyContinue::InitPanel() {
    autoStartTween = false;
    freeRoot->SetActive(FreeRetries() > 0);
    noFreeRoot->SetActive(FreeRetries() <= 0);
    lblFreeCount->SetText(std::to_string(FreeRetries()));
    noFreePrice->Init(lblNoFreePrice);
    noFreePrice->SetData(TYPE_MONEY::cube, G.PRICE->retryCrazy.price);
    BasePanel::InitPanel();
    // Ad availability is read when this callback runs, not when the panel is set up.
    StartTweenDelay([this] {
        sfxContinue->Play();
        widAdValid->SetActive(Zelkin::AdControl::available());
        widAdInvalid->SetActive(!Zelkin::AdControl::available());
    });
}

void PanelCrazyContinue::ProcBuy() {
    // OnBought and OnBuyFailed each close this block, and a further way out of the request would
    // have to do so too.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    DRequestParam rp;
    rp.Add("crazy", G.LOBBY_CRA->id);
    GSApi::impl().BuyRetryCrazyMode(rp, {this, &PanelCrazyContinue::OnBought},
                                    {this, &PanelCrazyContinue::OnBuyFailed});
}

void PanelCrazyContinue::OnBought(const Dict&) {
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    Zelkin::AnalyticControl::TrackUse(RetryItem, 1, std::to_string(G.stageId));
    OnSuccess_Continue();
}

void PanelCrazyContinue::OnBuyFailed(TYPE_ERROR_MSG) {
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    Close();
}

void PanelCrazyContinue::OnWatched(const Dict&) {
    Zelkin::AnalyticControl::TrackWatchAdsComplete(RetryItem, Dict{{"code", std::to_string(G.LOBBY_CRA->id)}});
    OnSuccess_Continue();
}

void PanelCrazyContinue::OnSuccess_Continue() {
    Close();
    // From here on only statics and globals are used, so nothing depends on the panel that Close
    // has just destroyed. The flags are set before the scene change so that the lobby can find
    // them.
    DCrazyLobby::IsCrazyFailed = false;
    DCrazyLobby::Continue = true;
    SceneChanger::ChangeIntoLobbyAndOpenReady(Game.gameMode);
}
