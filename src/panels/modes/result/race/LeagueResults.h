// The two ends of a league race: on the podium, or beside it. Here are PanelGameClearRace5 and PanelGameFailRace5.
#pragma once

#include "panels/modes/result/race/PanelGameResultRace.h"

class PanelGameClearRace5 : public PanelGameResultRace5 {
public:
    static void Describe(auto& d) {
        PanelGameResultRace5::Describe(d);
        d.Field("resultGlobalRank", &PanelGameClearRace5::resultGlobalRank);
        d.Field("resultReward", &PanelGameClearRace5::resultReward);
    }

    Ref<ResultGlobalRank> resultGlobalRank;
    Ref<ResultRewardBase> resultReward;

protected:
    void InitResult(const Dict& json) override;
    std::vector<int> GetModelIdListByRankOrder() const override;
    void SetCharacterAni() override;
};

class PanelGameFailRace5 : public PanelGameResultRace5 {
protected:
    std::vector<int> GetModelIdListByRankOrder() const override;
    void SetCharacterAni() override { characterViewList.front()->SetAnimation("Cry"); }
};
