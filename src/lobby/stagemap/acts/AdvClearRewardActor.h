// The presents on the adventure's map: one on the nearest stage ahead that has a reward for its first clear, and one on
// the stage whose reward is about to be shown. While that waits, the one ahead is hidden.
#pragma once

#include "lobby/stagemap/map/LobbyStageMapBlock.h"

#include <map>

struct EUIEvent;

class AdvClearRewardActor : public Component {
public:
    static constexpr char REWARD_BOX_PATH[] = "LobbyKit/Items/PI_StageReward";
    static constexpr char ACT_ANI_NAME[] = "Ani_StageRewardGet";
    static constexpr int ANI_DELAY = 1;  // seconds before a present opens

    /// For a map that has just been built.
    void SetRewardBoxes(const StageBlocks& stageBlockList);

    // Both block the input while they play, and end at once when there is no such present.

    /// Opens the stage's present.
    void Play(int stageID, Action onEnd);
    /// Drops the hidden one onto its stage.
    void FallNextRewardBox(float delay, Action onEnd);

    static bool IsCurrentRewardActStage(int stageID);
    static bool IsRewardStage(int stageID);

    void OnCreated() override;

private:
    Ref<Object> CreateRewardObject(const LobbyStageMapBlock& block);
    void OnMoveEndPlimboOnStageMap(const EUIEvent& arrival);
    /// The present of the car's stage is faint, and makes room for it.
    void UpdateRewardBoxAlpha(int stageID);
    Routine PlayAni(Ref<Object> box, Action onEnd);
    void DropNextRewardBox(Action onEnd);

    std::map<int, Ref<Object>> rewardBoxes_;  // by stage
    Ref<Object> nextRewardBox_;               // while it is hidden
    std::shared_ptr<void> blockScreen_;
};
