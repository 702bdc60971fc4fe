/*
 * Runs a prize wheel whose result is drawn by the server and only acted out here. `CurrentOffer`
 * decides between a free spin, a video and a wait, and `ShowOffer` sets the buttons and the
 * countdown to match. A spin goes from `OnClick_Spin` through `OnSpinDrawn` and `AnimSpin` to
 * `OnEndSpin`, which opens the reward panel. `rewardIds_` ties the slots of the wheel to the ids
 * in the reply, so it must be filled before a spin.
 */
#include "panels/rewards/wheel/PanelRewardSpin.h"

#include "core/collections/ListExtensions.h"
#include "core/text/Format.h"
#include "core/time/TimeUtil.h"
#include "engine/animation/Tweens.h"
#include "model/G.h"
#include "model/records/DFreeAdTickets.h"
#include "model/records/DSpin.h"
#include "panels/rewards/confirm/RewardPanels.h"
#include "server/GSApi.h"
#include "server/balance/RewardTables.h"
#include "services/ads/AdControl.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/PopupControl.h"
#include "ui/common/RewardedVideo.h"

#include <numeric>

void PanelRewardSpin::OnClick_Spin() {
    if (G.SPIN->info.count < 1) return;
    // Hides both spin buttons and stops the countdown, so neither a second tap nor a status
    // request from the countdown cuts into the draw.
    ShowOffer(Offer::nothing);
    btnClose->object().SetActive(false);
    PopupControl::ToggleMiniLoadingPopup(true);

    // A failure is passed on as an empty reply, which `OnSpinDrawn` answers by closing the panel.
    const auto onError = [this](TYPE_ERROR_MSG) { OnSpinDrawn({}); };
    GSApi::impl().ClaimSpinRewards({this, &PanelRewardSpin::OnSpinDrawn}, {this, onError});
}

void PanelRewardSpin::OnClick_Ad() {
    const auto onGranted = [this](const Dict&) {
        Zelkin::AnalyticControl::TrackWatchAdsComplete("SPIN");
        SetSpinState();
        // The spin follows the video without another tap, though it still needs a count of at
        // least 1.
        OnClick_Spin();
    };
    const RewardedVideo video{RewardedVideo::Location::spin, TYPE_AD_SCENE::spin};
    video.Watch({this, onGranted}, {this, &PanelRewardSpin::DestroyWithTween});
}

void PanelRewardSpin::OnClick_OpenInfo() {
    const RewardTable& table = Balance::SPIN_REWARDS;
    std::string prizes, odds;
    for (const RewardTable::Row& row : table.rows) {
        const char* newLine = prizes.empty() ? "" : "\n";
        prizes += newLine + Format("{0} ×{1:N0}", DReward(row.type, 0, row.amount).name, row.amount);
        // The chance is the row's share of all weights: 5 out of 200 is shown as 2.5%. Prizes and
        // odds get one line per row each, so the two labels stay level.
        odds += newLine + Format("{0:F1}%", 100.0 * row.weight / table.weightSum());
    }
    lblPrizes->SetText(prizes);
    lblOdds->SetText(odds);
    ShowOdds(true);
}

void PanelRewardSpin::Close() {
    // With the odds open, this leaves only them. The close button is bound straight to
    // `DestroyWithTween` and does not pass through here.
    widAdRatioInfo->activeSelf() ? OnClick_CloseInfo() : DestroyWithTween();
}

void PanelRewardSpin::InitPanel() {
    autoStartTween = false;
    AddClick(btnSpin, &PanelRewardSpin::OnClick_Spin);
    AddClick(btnSpinAd, &PanelRewardSpin::OnClick_Ad);
    AddClick(btnOpenInfo, &PanelRewardSpin::OnClick_OpenInfo);
    AddClick(btnCloseInfo, &PanelRewardSpin::OnClick_CloseInfo);
    AddClick<BasePanel>(btnClose, &BasePanel::DestroyWithTween);
    spinSoundPlayer->Init(soundTriggers->children(), &soundTriggers->child(0));
    BasePanel::InitPanel();

    StartTweenDelay([this] {
        SetSpinState();
        RequestKeyStatus();  // the countdown has stood still while the machine slept
        Celebrate(false);
        FillSlices();
    });
}

PanelRewardSpin::Offer PanelRewardSpin::CurrentOffer() {
    if (G.SPIN->moneyType == TYPE_MONEY::free && G.SPIN->info.count > 0) return Offer::freeSpin;
    const bool hasVideo = G.AD_TICKET->CanUse(TYPE_REWARD::spin4H) && Zelkin::AdControl::available();
    // A video is offered only if a ticket can be used and an ad is available; in all other cases
    // the player is shown the wait.
    return G.SPIN->moneyType == TYPE_MONEY::ad && hasVideo ? Offer::video : Offer::waiting;
}

void PanelRewardSpin::ShowOffer(Offer offer) {
    btnSpin->object().SetActive(offer == Offer::freeSpin);
    btnSpinAd->object().SetActive(offer == Offer::video);
    btnOpenInfo->object().SetActive(offer == Offer::video);
    guide->SetActive(offer == Offer::freeSpin || offer == Offer::video);
    adWait->SetActive(offer == Offer::waiting);
    lblAdCount->SetText(std::to_string(G.AD_TICKET->GetCount(TYPE_REWARD::spin4H)));

    // The old countdown ends before a new one can start, so repeated calls do not leave several
    // running side by side.
    remainTimeCheck_.Stop();
    if (offer == Offer::waiting) remainTimeCheck_ = StartRoutine(CheckRemainTime());
}

Routine PanelRewardSpin::CheckRemainTime() {
    // A tick passes even when no time is left: the server answers inside the request, and may well say the same again.
    int remain = 0;
    do {
        // Only the video offer has a time to wait for. Otherwise the label shows zeros for one
        // tick, and the status is asked for again.
        remain = G.SPIN->moneyType == TYPE_MONEY::ad ? G.SPIN->info.remainTime() : 0;
        lblRemainTime->SetText(remain > 0 ? TimeUtil::ConvertTime(remain) : "00:00:00");
        co_await engine::Seconds(0.5);
    } while (remain > 0);
    RequestKeyStatus();
}

void PanelRewardSpin::RequestKeyStatus() {
    const auto onReply = [this](const Dict&) {
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        SetSpinState();
    };
    const auto onError = [this](TYPE_ERROR_MSG) {
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        DestroyWithTween();
    };
    // Each of the two callbacks lifts this block again.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    GSApi::impl().GetKeyStatus({this, onReply}, {this, onError});
}

void PanelRewardSpin::ShowOdds(bool shown) {
    Celebrate(false);
    fairground->SetActive(!shown);
    widAdRatioInfo->SetActive(shown);
}

void PanelRewardSpin::FillSlices() {
    // The ids are positions in `G.SPIN->items`. With 6 prizes and 8 slots, the ids 0 to 5 are
    // shuffled over the first six slots, and the last two are set up without a prize.
    rewardIds_.resize(std::min(G.SPIN->items.size(), items.size()));
    std::iota(rewardIds_.begin(), rewardIds_.end(), 0);
    ListExtensions::Shuffle(rewardIds_);
    for (size_t slot = 0; slot < items.size(); ++slot) {
        slot < rewardIds_.size() ? items[slot]->Init(G.SPIN->items[rewardIds_[slot]]) : items[slot]->Init();
    }
}

void PanelRewardSpin::OnSpinDrawn(const Dict& reply) {
    PopupControl::ToggleMiniLoadingPopup(false);
    if (!reply.Has("rid")) {
        btnClose->object().SetActive(true);
        return DestroyWithTween();
    }

    Zelkin::AnalyticControl::TrackUse("SPIN", 1);
    const auto rewards = DReward::ParseList(reply.Has("reward") ? reply["reward"].AsList() : List());
    // Set anew at each draw, also to null, so that a prize from an earlier spin is not shown
    // again.
    spinReward_ = rewards.empty() ? nullptr : MakeChecked<DReward>(rewards.front());
    AnimSpin(reply["rid"].AsInt());
}

void PanelRewardSpin::AnimSpin(int result) {
    const auto slot = std::ranges::find(rewardIds_, result);
    // An id that has no slot cannot be acted out, so the spin counts as ended at once and the
    // reward is still shown.
    if (slot == rewardIds_.end()) return OnEndSpin();

    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    Celebrate(false);
    // The angle below is reckoned from zero, wherever the last spin has left the wheel.
    wheel->SetLocalEuler(Vec3(0));

    // Counts the slices to turn beyond the full rounds; the random part varies the stop within the
    // slice. With 8 slots, slot 3 and 0.5 drawn, it is 8 - 3 + 0.5 = 5.5, and with a `spinCount`
    // of 5 the wheel turns 360 * (5 + 5.5 / 8) = 2047.5 degrees.
    const float slices = std::ssize(items) - (slot - rewardIds_.begin()) + engine::Random::Global().Float();
    const float degrees = 360.0f * (spinCount + slices / items.size());
    engine::Tweens::Spin(*wheel, Vec3(0, 0, degrees), spinDuration)
        .SetEase(ease)
        .OnComplete({this, &PanelRewardSpin::OnEndSpin});
    spinSoundPlayer->Play();
}

void PanelRewardSpin::OnEndSpin() {
    btnClose->object().SetActive(true);
    Celebrate(true);
    SetSpinState();
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // A reply can name a slice and yet carry no reward; then the wheel celebrates, but no panel
    // opens.
    if (!spinReward_) return;
    if (auto panel = PopupControl::OpenPopup<PanelSpinRewardConfirm>(TYPE_POPUP::spinRewardConfirm)) {
        panel->Init(spinReward_);
    }
}

// Switched off before each spin and whenever the odds are shown or left through `ShowOdds`, so the
// effects belong to a finished spin only.
void PanelRewardSpin::Celebrate(bool on) {
    vfxPaper->SetActive(on);
    widShining->SetActive(on);
}
