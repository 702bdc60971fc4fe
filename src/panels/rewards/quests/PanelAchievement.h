// The quests, as the server has them when the panel opens.
#pragma once

#include "panels/rewards/quests/AchievementList.h"
#include "ui/common/PlainPanel.h"

// Needs no `Init` from its opener, since `InitPanel` sends the request by itself. A reply without
// quests, a failed request and a failed claim all end in `Close`.
class PanelAchievement : public PlainPanel {
public:
    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelAchievement::btnClose);
        d.Field("achievementList", &PanelAchievement::achievementList);
    }

    Ref<engine::Button> btnClose;
    Ref<AchievementList> achievementList;

protected:
    void InitPanel() override;

private:
    void RequestAchievementInfo();
    void OnAchievementInfo(const Dict& reply);
    void OnErrorAchievementReward(const EUIEvent&) { Close(); }
};
