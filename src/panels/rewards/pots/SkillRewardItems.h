// What the piggy bank holds, standing about on the home island, and how it is dealt as cards once it has been claimed.
// The home part adds this to the object that has the places as its children, and the collider for the tap.
#pragma once

#include "engine/object/Object.h"
#include "model/records/DReward.h"

class PanelSkillRewardItem;

class SkillRewardItems : public Component {
public:
    /// Puts each filled pot on one of the places, whose first child is its shadow.
    void Init(std::vector<Ref<Object>> pivotList);
    /// After the claim.
    void PlayGettingAct();

    static bool IsAllEmpty();
    void ColliderOn() { SetTappable(true); }
    void ColliderOff() { SetTappable(false); }

    void OnCreated() override { ColliderOff(); }

private:
    struct RewardItem {
        Ref<Object> item, shadow;
        DReward reward;
    };

    static Routine Deal(std::vector<RewardItem> items, Ref<PanelSkillRewardItem> panel);
    void SetTappable(bool tappable);

    std::vector<RewardItem> rewardItemList_;
};
