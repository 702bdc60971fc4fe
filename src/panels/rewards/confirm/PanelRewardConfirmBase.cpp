/*
 * Fills a panel with the one reward it is given, and holds the close button back while that reward
 * makes its entrance. The filling runs in the callback of `StartTweenDelay`, so the reward is
 * captured by value and need not outlive the call to `Init`.
 */
#include "panels/rewards/confirm/PanelRewardConfirmBase.h"

#include "core/text/Format.h"
#include "ui/PopupControl.h"

void PanelRewardConfirmBase::Init(const DReward& reward) {
    StartTweenDelay([this, reward] {
        if (itemInfo) itemInfo->Init(reward);
        if (imgRewardIcon) imgRewardIcon->SetSpriteName(reward.icon);
        if (lbRewardNum) lbRewardNum->SetText(ToText(reward.amount, "N0"));
    });
}

void PanelRewardConfirmBase::InitPanel() {
    autoStartTween = false;
    AddClick(btnClose, &PanelRewardConfirmBase::OnClick_Close);
    BasePanel::InitPanel();
}

void PanelRewardConfirmWithTween::InitPanel() {
    PanelRewardConfirmBase::InitPanel();
    if (rewardTweener) rewardTweenList_ = rewardTweener->GetAll<engine::Tweener>();
    if (rewardTweenList_.empty()) return;

    for (const auto& tween : rewardTweenList_) {
        tween->onFinished.Set({this, &PanelRewardConfirmWithTween::OnEnd_RewardTween});
    }
    // Both this block and the hidden button are undone in `OnEnd_RewardTween`. Without tweens
    // nothing would call it, hence the early return above.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    btnClose->object().SetActive(false);
}

void PanelRewardConfirmWithTween::StopRewardTweens() {
    for (const auto& tween : rewardTweenList_) tween->SetEnabled(false);
}

void PanelRewardConfirmWithTween::OnEnd_RewardTween() {
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    btnClose->object().SetActive(true);
}
