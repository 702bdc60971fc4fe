/*
 * Hands a reward's look to the parts below the card, and runs its opening and closing. Closing
 * goes in steps: the icons fly if there is a control for them, CloseFinally slides the card back
 * if it has a `tweenPos`, and OnFinishTweenPos hides it and calls back. A step the card is not
 * equipped for is passed over.
 */
#include "panels/rewards/card/ItemInfo.h"

#include "core/text/Localization2.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "panels/rewards/card/ItemInfoParts.h"
#include "panels/rewards/card/ItemRewardAct.h"

DReward ItemInfo::OrNoAds(const CheckedPtr<DReward>& reward) {
    if (reward) return *reward;
    DReward noAds(TYPE_REWARD::noAds, 0, 0);
    noAds.name = Localization2::Get("@PROD_NOADS_NAME");
    noAds.desc = Localization2::Get("@PROD_NOADS_DESC");
    return noAds;
}

void ItemInfo::Init(const DReward& shown) {
    reward = shown;
    const RewardLook look = RewardLook::Of(reward);
    for (const Ref<ItemInfoPart>& part : object().GetAllBelow<ItemInfoPart>(engine::Among::all)) part->Show(look);
}

void ItemInfo::Init(const DReward& shown, Vec3 rewardActFinalTargetPos) {
    Init(shown);
    InitRewardActControl(rewardActFinalTargetPos);
}

void ItemInfo::InitRewardActControl(Vec3 target) {
    // A card that is used again keeps its control and only gets a new target.
    if (!rewardActControl_) rewardActControl_ = ItemRewardActControl::CreateUnder(object());
    rewardActFinalTargetPos_ = target;
}

void ItemInfo::Open() {
    object().SetActive(true);
    if (!tweenPos) return;
    PrepareSlide();
    tweenPos->ResetToBeginning();
    tweenPos->PlayForward();
    G.DispatchEvent(EventCreator::ItemInfoOpen());
}

void ItemInfo::Close(Action onClose) {
    // Stored before the check, so a repeated call replaces the callback without starting a second
    // flight or slide.
    onClose_ = std::move(onClose);
    if (std::exchange(isClosing_, true)) return;
    if (!rewardActControl_) return CloseFinally();
    rewardActControl_->Play(reward.type, reward.amount, rewardActFinalTargetPos_, {this, &ItemInfo::CloseFinally});
}

void ItemInfo::CloseFinally() {
    if (!tweenPos) return OnFinishTweenPos();
    PrepareSlide();
    tweenPos->PlayReverse();
    G.DispatchEvent(EventCreator::ItemInfoClose());
}

// Not when the card is created: one that waits in a hidden panel is opened before that.
void ItemInfo::PrepareSlide() {
    constexpr float DropHeight = 1500;
    if (std::exchange(isSlidePrepared_, true)) return;
    // The card's place in the layout is where the slide ends, and is read just once, as later it
    // could be in mid-slide. A card at (40, -100) drops from (40, 1500).
    tweenPos->to = object().localPosition();
    tweenPos->from = Vec3(tweenPos->to.x, DropHeight, 0);
    tweenPos->StopAt(1);
    tweenPos->onFinished.Set({this, &ItemInfo::OnFinishTweenPos});
}

void ItemInfo::OnFinishTweenPos() {
    // The tween also finishes here after opening; `isClosing_` is false then, and the card stays.
    if (!std::exchange(isClosing_, false)) return;
    object().SetActive(false);
    std::exchange(onClose_, {})();
}
