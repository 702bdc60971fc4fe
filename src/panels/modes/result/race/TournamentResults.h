// The two ends of a tournament race: a step closer to the cup, or out.
// Here are PanelGameClearRace2 and PanelGameFailRace2.
#pragma once

#include "panels/modes/result/race/PanelGameResultRace.h"
#include "panels/social/ranking/LeagueRows.h"

class PanelGameClearRace2 : public PanelGameResultRace2 {
public:
    PanelGameClearRace2() : PanelGameResultRace2("Clear", "Cry") {}

    static void Describe(auto& d) {
        PanelGameResultRace2::Describe(d);
        d.Field("widMent", &PanelGameClearRace2::widMent);
        d.Field("widNextRound", &PanelGameClearRace2::widNextRound);
        d.Field("widUsers", &PanelGameClearRace2::widUsers);
        d.Field("resultReward", &PanelGameClearRace2::resultReward);
    }

    std::vector<Ref<Object>> widMent;               // for a step, and for the cup
    std::vector<Ref<Object>> widNextRound;          // what comes next, by the step that was won
    std::vector<Ref<ItemTournamentUser>> widUsers;  // the player and the rival
    Ref<ResultRewardBase> resultReward;

protected:
    void InitResult(const Dict& json) override;
    /// Hands over the cup.
    void OnEndAllAct() override;

private:
    void ShowStep(int step);

    std::vector<DReward> tournamentRewards_;
};

class PanelGameFailRace2 : public PanelGameResultRace2 {
public:
    PanelGameFailRace2() : PanelGameResultRace2("Cry", "Clear") {}
};
