/*
 * Fills one mission line and plays the act of a fresh clear. OnCreated holds the tweens still and
 * links them: the check mark's tween ends in FlyReward, and the flight's end in OnRewardArrived,
 * which calls the end callback. Init has to come first, since the act reads the mission and the
 * flag it stores.
 */
#include "ui/ingame/mission/MissionViewAdvItem.h"

#include "engine/object/Object.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tweeners.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureStage.h"

void MissionViewAdvItem::Init(CheckedPtr<DAdventureMission> mission, const std::string& desc, bool newClear) {
    missionInfo_ = mission;
    newClear_ = newClear;
    if (imgReward) imgReward->SetSpriteName(mission->reward.icon);
    if (lblRewardCount) lblRewardCount->SetText(std::to_string(mission->reward.amount));
    lblDesc->SetText(desc);
    checkNew->SetActive(false);
    // A fresh clear starts without its mark, which PlayAct_NewClear turns on.
    checkMark->SetActive(mission->isClear && !newClear);
    if (!imgReward || !lblRewardCount) return;
    imgReward->object().SetActive(newClear);
    lblRewardCount->object().SetActive(newClear);
}

void MissionViewAdvItem::PlayAct_NewClear(Action onEnd) {
    onEnd_ = std::move(onEnd);
    if (!newClear_) return onEnd_();
    checkMark->SetActive(true);
    checkNew->SetActive(true);
    checkNewTween->PlayForward();
}

void MissionViewAdvItem::OnCreated() {
    const auto hold = [](const Ref<engine::Tweener>& tween, Action onFinished) {
        if (!tween) return;
        tween->SetEnabled(false);
        tween->onFinished.Set(std::move(onFinished));
    };
    hold(checkNewTween, {this, &MissionViewAdvItem::FlyReward});
    hold(rewardTweenPosition, {this, &MissionViewAdvItem::OnRewardArrived});
    // No callback here: the flight's end alone carries the act on.
    hold(rewardTweenScale, {});
}

void MissionViewAdvItem::FlyReward() {
    rewardTweenPosition->worldSpace = true;
    // The start is read as the flight begins, from wherever the icon then stands. It is a world
    // position like the target's, hence worldSpace above.
    rewardTweenPosition->from = rewardTweenPosition->object().position();
    rewardTweenPosition->to = (missionInfo_->reward.type == TYPE_REWARD::coin ? coinTarget : gemTarget)->position();
    rewardTweenPosition->PlayForward();
    rewardTweenScale->from = Vec3(1);
    rewardTweenScale->to = Vec3(0);
    rewardTweenScale->PlayForward();
}

void MissionViewAdvItem::OnRewardArrived() {
    // The event goes out before the act moves on.
    G.DispatchEvent(EventCreator::MoveEndNewClearedMissionIcon(missionInfo_->reward.type, missionInfo_->reward.amount));
    onEnd_();
}
