/*
 * Fills the podium page of a league race with prizes, ranks and models in finishing order, and the
 * page beside the podium with the player's own car alone. The model lists and animations are
 * overrides for PanelGameResultRace5.
 */
#include "panels/modes/result/race/LeagueResults.h"

#include "model/G.h"
#include "model/records/DUserMe.h"
#include "model/records/Reading.h"
#include "panels/modes/result/race/RaceOrder.h"

void PanelGameClearRace5::InitResult(const Dict& json) {
    PanelGameResultRace5::InitResult(json);
    std::vector<DReward> prizes;
    // Without a readable `rewardGame`, the reward row is not initialised at all.
    if (Reading::Read(json, "rewardGame", prizes)) resultReward->Init(prizes);
    resultGlobalRank->Init(Reading::ReadOr(json, "rankO", 0), Reading::ReadOr(json, "rankN", 0));
}

std::vector<int> PanelGameClearRace5::GetModelIdListByRankOrder() const {
    std::vector<int> models;
    for (const auto& racer : RaceOrder::Racers(true)) models.push_back(racer->carMid);
    return models;
}

void PanelGameClearRace5::SetCharacterAni() {
    constexpr int Throne = 35;  // nobody hops on it
    constexpr size_t LastToCheer = 3;
    for (size_t i = 0; i < characterViewList.size(); ++i) {
        Character3DView& view = *characterViewList[i];
        // A view without a model is passed over but still takes up its place in the count.
        if (!view.model()) continue;
        const char* cheer = view.GetMID() == Throne ? "Pause" : "Clear";
        // Indices 0 to 3 cheer, which makes four views; index 4 and beyond cry.
        view.SetAnimation(i <= LastToCheer ? cheer : "Cry");
    }
}

std::vector<int> PanelGameFailRace5::GetModelIdListByRankOrder() const {
    return {G.ME->carMid};
}
