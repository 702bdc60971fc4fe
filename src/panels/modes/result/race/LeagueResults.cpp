#include "panels/modes/result/race/LeagueResults.h"

#include "model/records/DUserMe.h"
#include "model/records/Reading.h"
#include "panels/modes/result/race/RaceOrder.h"

void PanelGameClearRace5::InitResult(const Dict& json) {
    PanelGameResultRace5::InitResult(json);
    std::vector<DReward> prizes;
    if (Reading::Read(json, "rewardGame", prizes)) resultReward->Init(prizes);
    resultGlobalRank->Init(Reading::ReadOr(json, "rankO", 0), Reading::ReadOr(json, "rankN", 0));
}

std::vector<int> PanelGameClearRace5::GetModelIdListByRankOrder() const {
    std::vector<int> models;
    for (const auto& racer : RaceOrder::Racers(true)) models.push_back(racer->carMid);
    return models;
}

std::string PanelGameClearRace5::ClipOf(size_t index, int model) const {
    constexpr int Throne = 35;  // nobody hops on it
    constexpr size_t LastCheering = 3;
    if (index > LastCheering) return "Cry";
    return model == Throne ? "Pause" : "Clear";
}

std::vector<int> PanelGameFailRace5::GetModelIdListByRankOrder() const {
    return {G.ME->carMid};
}
