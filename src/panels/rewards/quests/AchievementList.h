// The list of quests. Those of one type are a ladder of goals, of which only one rung has a row.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "model/events/Payloads.h"
#include "model/records/DQuest.h"
#include "panels/rewards/card/WidReward.h"
#include "ui/widgets/ScrollViewBase.h"

class ItemAchievementList : public ScrollViewItemBase {
public:
    struct Entry : DataBase {
        Entry(int dataID, DQuest info) : DataBase(dataID), info(std::move(info)) {}

        DQuest info;
    };

    void SetData(Data record) override;
    void OnClick_Reward();

    void OnCreated() override { btnReward->onClick.Set({this, &ItemAchievementList::OnClick_Reward}); }

    static void Describe(auto& d) {
        ScrollViewItemBase::Describe(d);
        d.Field("imgAchievement", &ItemAchievementList::imgAchievement);
        d.Field("lbGoal", &ItemAchievementList::lbGoal);
        d.Field("lbRecord", &ItemAchievementList::lbRecord);
        d.Field("pbar", &ItemAchievementList::pbar);
        d.Field("widReward", &ItemAchievementList::widReward);
        d.Field("btnReward", &ItemAchievementList::btnReward);
        d.Field("stateProgress", &ItemAchievementList::stateProgress);
        d.Field("stateReward", &ItemAchievementList::stateReward);
        d.Field("stateEnd", &ItemAchievementList::stateEnd);
    }

    Ref<engine::Sprite> imgAchievement;
    Ref<engine::Label> lbGoal, lbRecord;
    Ref<engine::ProgressBar> pbar;
    Ref<WidReward> widReward;
    Ref<engine::Button> btnReward;  // within `stateReward`
    Ref<Object> stateProgress, stateReward, stateEnd;
};

class AchievementList : public ScrollViewBase {
public:
    /// Every rung of every ladder.
    void Init(std::vector<DQuest> quests);
    /// Of each ladder the lowest rung that has not been claimed, or else its last; what can be claimed comes first.
    static std::vector<DQuest> RungsToShow(std::vector<DQuest> quests);

    void OnCreated() override;

private:
    DataList MakeEntries() const;
    void OnSuccessAchievementReward(const EUIEvent& event);

    std::vector<DQuest> quests_;
};
