/*
 * Runs a ready panel from its opening to the change of scene, as a small state machine in phase_.
 * InitPanel enters preparing and sends the first request; its reply, held until the opening tween
 * is over, leads to choosing, where the buttons work. PrepareStartGame moves on to starting and
 * sends the second request, and StartGame follows when the reply and the key's tweens are done. A
 * failed request or a close goes through Clear, which returns to closed.
 */
#include "panels/modes/ready/PanelGameReadyBase.h"

#include "core/numbers/MathUtil.h"
#include "engine/ui/Grid.h"
#include "flow/cloud/GameData.h"
#include "model/G.h"
#include "model/PlimboUtil.h"
#include "model/events/Payloads.h"
#include "model/records/DBattery.h"
#include "model/records/Reading.h"
#include "panels/modes/ready/NoAdsOffer.h"
#include "panels/modes/ready/keys/KeyPanels.h"
#include "panels/rewards/confirm/RewardPanels.h"
#include "services/ads/AdControl.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/PopupControl.h"
#include "ui/common/RewardedVideo.h"
#include "ui/widgets/WidgetUtil.h"

void PanelGameReadyBase::OnClick_Ad() {
    if (!isAwaitingChoice()) return;
    const RewardedVideo video{RewardedVideo::Location::ready, TYPE_AD_SCENE::gameReady};
    video.Watch({this, &PanelGameReadyBase::OnAdGranted});
}

void PanelGameReadyBase::OnClick_NoAds() {
    if (isAwaitingChoice()) BuyNoAds();
}

void PanelGameReadyBase::Close() {
    if (isStarting()) return;
    Clear();
    DestroyWithTween();
}

void PanelGameReadyBase::InitPanel() {
    Clear();  // it may be opened while it is still open
    phase_ = Phase::preparing;
    // The opening is started by hand at the end of this method, after the mode is set and only if
    // the request was not refused on the spot.
    autoStartTween = false;
    AddClick(btnClose, &PanelGameReadyBase::OnClick_Close);
    AddClick(btnStart, &PanelGameReadyBase::OnClick_Start);
    Listen(PlimboEventType::CLICK_GAME_READY_BTN_CLOSE, &PanelGameReadyBase::OnCoachClose);
    Listen(PlimboEventType::CLICK_GAME_START_BTN, &PanelGameReadyBase::OnCoachStart);
    ShowUnits();
    InitAdButton();
    InitBattery();
    BasePanel::InitPanel();

    // Only now: the line above would call off the closing that a refusal asks for.
    PopupControl::ToggleMiniLoadingPopup(true);
    RequestGameReady({this, &PanelGameReadyBase::OnPrepared}, {this, &PanelGameReadyBase::OnRequestFailed});
    // The request may fail before it returns. OnRequestFailed has then cleared the phase and begun
    // to remove the panel, so no mode is set and no tween started.
    if (phase_ == Phase::closed) return;
    InitGameMode();
    StartTweenDelay();
}

void PanelGameReadyBase::LazyStart() {
    BasePanel::LazyStart();
    CheckNoAds();
    OnShow();
}

void PanelGameReadyBase::HandleRequestGameReady(const Dict& reply) {
    const auto lucky = Reading::ReadOr(reply, "lucky", std::vector<DReward>());
    if (lucky.empty()) return;
    // Just the first entry is used, and it is kept because OnAdGranted passes it to the confirm
    // panel after the video.
    adReward_ = lucky.front();
    sprAdRewardIcon->SetSpriteName(PlimboUtil::GetRewardIconSpriteName(adReward_.type));
    sprAdRewardIcon->object().SetActive(true);
    lblAdRewardAmount->SetText(std::to_string(adReward_.amount));
    lblAdRewardAmount->object().SetActive(true);
}

void PanelGameReadyBase::PrepareStartGame() {
    if (!isAwaitingChoice()) return;
    // The phase is still choosing here, so the player can get keys and press start again.
    if (!CheckBattery()) return PanelKeyBase::Open(GetBatteryType());

    // Phase and counter are set before the request, as its reply may come within the call. The new
    // phase also makes a second press of the button return at the first line.
    phase_ = Phase::starting;
    // With keys, the reply, the flight and the scaling each take one off: 3, 2, 1, 0. Without them
    // the reply alone brings 1 to 0.
    startStepsLeft_ = battery ? 3 : 1;
    if (battery) ActGameReady();
    PopupControl::ToggleMiniLoadingPopup(true);
    RequestGameStart({this, &PanelGameReadyBase::OnStarted}, {this, &PanelGameReadyBase::OnRequestFailed});
}

void PanelGameReadyBase::InitBooster() {
    if (booster) booster->Init();
}

std::string PanelGameReadyBase::OrderBoosters(std::string_view place) const {
    // A panel without boosters still has to send a "boost" value, and this is the one it sends.
    if (!booster) return "000";
    booster->TrackBuy(place);
    return booster->GetBoosterInfoForServer();
}

void PanelGameReadyBase::Clear() {
    // The old phase is read as the new one is set, so a second call does not take the overlay down
    // again. In choosing it is already down, by OnPrepared. Callbacks that come later find closed
    // and do nothing: the held reply in OnPrepared and the tweens' OnStartStepDone both test the
    // phase.
    const Phase before = std::exchange(phase_, Phase::closed);
    if (before == Phase::preparing || before == Phase::starting) PopupControl::ToggleMiniLoadingPopup(false);
    if (booster) booster->Clear();
}

void PanelGameReadyBase::ShowUnits() {
    plimboView->Init();
    plimboView->SetAnimation("Pause");
    petView->Init();
    myUnitName->Init();
    for (const Ref<SkillIconControl>& icons : skillIconControlList) icons->Init();
}

void PanelGameReadyBase::InitBattery() {
    if (!battery) return;
    battery->SetBatteryType(GetBatteryType());
    aniBatteryUse->SetActive(false);
    for (const Ref<engine::Tweener>& tween : std::array<Ref<engine::Tweener>, 2>{readyActEndPos, readyActEndScale}) {
        // The panel can be opened again, so both tweens go back to their start before they are
        // used.
        tween->StopAt(0);
        tween->onFinished.Set({this, &PanelGameReadyBase::OnStartStepDone});
    }
}

void PanelGameReadyBase::InitAdButton() {
    sprAdRewardIcon->object().SetActive(false);
    lblAdRewardAmount->object().SetActive(false);
    // The reward's icon and amount are hidden before this return, so they stay hidden until a
    // reply names a reward, even without pictures.
    if (listAdTexture.empty()) return;

    // The last index is one less than the size: three pictures give 0 to 2.
    const int picture = Zelkin::MathUtil::RandomRange(0, static_cast<int>(listAdTexture.size()) - 1);
    WidgetUtil::ToggleItems(listAdTexture, picture, true);
    ShowAdButton(Zelkin::AdControl::available());
    AddClick(btnAd, &PanelGameReadyBase::OnClick_Ad);
    tweenAd->ResetToBeginning();
    tweenAd->PlayForward();
}

void PanelGameReadyBase::ShowAdButton(bool on) {
    btnAd->object().SetActive(on);
    // The grid closes the gap that a hidden button leaves, or makes room for it again.
    if (const Ref<engine::Grid> row = btnAd->object().parent()->Get<engine::Grid>()) row->Reposition();
}

void PanelGameReadyBase::CheckNoAds() {
    if (!widNoAds || GameData::instance().IsPurchasedNoAds()) return;
    widNoAds->SetActive(true);
    AddClick(btnNoAds, &PanelGameReadyBase::OnClick_NoAds);
}

void PanelGameReadyBase::OnPrepared(const Dict& reply) {
    pendingReply_ = reply;
    DoAfterTweenCompleted([this] {
        // The panel may have closed during the tween, or an earlier callback may have taken the
        // reply already. The exchange below empties it, so one reply is handled once.
        if (phase_ != Phase::preparing || !pendingReply_) return;
        phase_ = Phase::choosing;
        PopupControl::ToggleMiniLoadingPopup(false);
        HandleRequestGameReady(*std::exchange(pendingReply_, {}));
    });
}

void PanelGameReadyBase::OnRequestFailed(TYPE_ERROR_MSG) {
    // Clear comes first, while the phase still tells it that the overlay is up.
    Clear();
    DestroyWithoutTween();
}

void PanelGameReadyBase::OnAdGranted(const Dict&) {
    Zelkin::AnalyticControl::TrackWatchAdsComplete("ready");
    ShowAdButton(false);
    const auto confirm = PopupControl::OpenPopup<PanelAdRewardConfirm>(TYPE_POPUP::adRewardConfirm);
    if (confirm) confirm->Init(adReward_);
}

// By the lobby's part, not by the panel; and a pass does not count.
bool PanelGameReadyBase::CheckBattery() const {
    return G.BATTERY->GetCount(G.batteryType) > 0;
}

void PanelGameReadyBase::ActGameReady() {
    const Ref<Object> space = readyActEndPos->object().parent();
    // The tween works in its parent's space, so both world positions, the battery's icon and the
    // start button, are converted into it.
    readyActEndPos->from = space->ToLocal(battery->GetIconWorldPos());
    readyActEndPos->to = space->ToLocal(btnStart->object().position());
    aniBatteryUse->SetActive(true);
    readyActEndPos->ResetToBeginning();
    readyActEndPos->PlayForward();
}

void PanelGameReadyBase::OnStarted(const Dict& reply) {
    PopupControl::ToggleMiniLoadingPopup(false);
    // The block popup takes over from the loading overlay and holds until the last start step is
    // done.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    if (booster) booster->Settle();
    startReply_ = reply;
    if (battery) readyActEndScale->PlayForward();
    OnStartStepDone();
}

void PanelGameReadyBase::OnStartStepDone() {
    // The phase is tested first, so a tween that ends after Clear does not touch the counter.
    if (phase_ != Phase::starting || --startStepsLeft_ > 0) return;
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    if (booster) BoosterBase::ClearSaveData();
    StartGame(startReply_);
}
