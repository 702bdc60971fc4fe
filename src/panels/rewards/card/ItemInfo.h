// The card that shows one reward, wherever a reward is shown. Its template is "Scene/Widgets/ItemInfo".
#pragma once

#include "engine/ui/Tweeners.h"
#include "model/records/DReward.h"

class ItemRewardActControl;

class ItemInfo : public Component {
public:
    /// What stands for "no reward": the no-ads product.
    static DReward OrNoAds(const CheckedPtr<DReward>& reward);

    void Init(const DReward& reward);
    void Init(const CheckedPtr<DReward>& reward) { Init(OrNoAds(reward)); }
    /// For coins and gems that fly to that place in the world when the card closes.
    void Init(const DReward& reward, Vec3 rewardActFinalTargetPos);
    void InitRewardActControl(Vec3 target);

    /// Shows the card; with a `tweenPos` it drops in from above.
    void Open();
    /// Asked again while it closes, only the newer `onClose` runs.
    void Close(Action onClose);

    static void Describe(auto& d) { d.Field("tweenPos", &ItemInfo::tweenPos); }

    Ref<engine::TweenPosition> tweenPos;  // may be none
    DReward reward;

private:
    void CloseFinally();
    void PrepareSlide();
    void OnFinishTweenPos();

    Ref<ItemRewardActControl> rewardActControl_;
    Vec3 rewardActFinalTargetPos_{0};
    Action onClose_;
    bool isClosing_ = false;
    bool isSlidePrepared_ = false;
};
