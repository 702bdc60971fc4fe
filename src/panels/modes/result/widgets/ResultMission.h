// How the stage's mission went: its goal, a mark, and the reward when it was achieved.
#pragma once

#include "engine/ui/Sprite.h"
#include "engine/ui/Tweener.h"
#include "model/records/DReward.h"
#include "ui/widgets/NumberPlusActor.h"

class ResultMission : public Component {
public:
    /// Without a reward the mission was missed.
    void Init(const std::vector<DReward>& rewardList);
    void PlayAct(Action onEnd);
    void SkipAct(Action onEnd);

    static void Describe(auto& d) {
        d.Field("tweenShow", &ResultMission::tweenShow);
        d.Field("tweenSuccessMark", &ResultMission::tweenSuccessMark);
        d.Field("failMark", &ResultMission::failMark);
        d.Field("lblGoal", &ResultMission::lblGoal);
        d.Field("missionReward", &ResultMission::missionReward);
        d.Field("rewardIcon", &ResultMission::rewardIcon);
        d.Field("rewardAmountActor", &ResultMission::rewardAmountActor);
    }

    Ref<engine::Tweener> tweenShow, tweenSuccessMark;
    Ref<Object> failMark;
    Ref<engine::Label> lblGoal;
    Ref<Object> missionReward;
    Ref<engine::Sprite> rewardIcon;
    Ref<NumberPlusActor> rewardAmountActor;

private:
    void CountReward(const Action& onEnd);

    bool missionSuccess_ = false;
    int rewardAmount_ = 0;
};
