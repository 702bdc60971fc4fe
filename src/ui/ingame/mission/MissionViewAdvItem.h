// One line of the mission view: a description and a check mark. The reward shows only for a fresh clear, whose act
// pops the mark in and flies the reward to its counter.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"
#include "model/CheckedPtr.h"

#include <string>

struct DAdventureMission;
namespace engine {
class Label;
class Sprite;
class TweenPosition;
class TweenScale;
}  // namespace engine

class MissionViewAdvItem : public Component {
public:
    void Init(CheckedPtr<DAdventureMission> mission, const std::string& desc, bool newClear);
    /// Ends at once unless the clear is fresh.
    void PlayAct_NewClear(Action onEnd);
    void SkipAct_NewClear() {}

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("checkMark", &MissionViewAdvItem::checkMark);
        d.Field("checkNew", &MissionViewAdvItem::checkNew);
        d.Field("checkNewTween", &MissionViewAdvItem::checkNewTween);
        d.Field("lblDesc", &MissionViewAdvItem::lblDesc);
        d.Field("imgReward", &MissionViewAdvItem::imgReward);
        d.Field("lblRewardCount", &MissionViewAdvItem::lblRewardCount);
        d.Field("coinTarget", &MissionViewAdvItem::coinTarget);
        d.Field("gemTarget", &MissionViewAdvItem::gemTarget);
        d.Field("rewardTweenPosition", &MissionViewAdvItem::rewardTweenPosition);
        d.Field("rewardTweenScale", &MissionViewAdvItem::rewardTweenScale);
    }

    Ref<Object> checkMark, checkNew;
    Ref<engine::Label> lblDesc;
    Ref<engine::Sprite> imgReward;      // may be none,
    Ref<engine::Label> lblRewardCount;  // as may this

    // Only the act needs these.
    Ref<engine::TweenScale> checkNewTween;
    Ref<Object> coinTarget, gemTarget;
    Ref<engine::TweenPosition> rewardTweenPosition;
    Ref<engine::TweenScale> rewardTweenScale;

private:
    void FlyReward();
    void OnRewardArrived();

    CheckedPtr<DAdventureMission> missionInfo_;
    bool newClear_ = false;
    Action onEnd_;
};
