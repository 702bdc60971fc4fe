/*
 * Fills the race records from replies. The lobby keeps whatever a reply leaves out, while a stage
 * throws when a required key is missing. Ghosts are read one by one, so that a `FormatError` from
 * one recording costs only that ghost, and are then put in race order.
 */
#include "model/records/DRaceLobby.h"

#include "core/time/TimeUtil.h"

using namespace Reading;

namespace {

template <class User>
CheckedPtr<User> MakeUser(const Value& json) {
    auto user = MakeChecked<User>();
    user->UpdateByJson(DictOf(json));
    return user;
}

}  // namespace

void DRaceStage::UpdateByJson(const Dict& json) {
    Read(json, "league", leagueId);
    Require(json, "id", id);
    Require(json, "heart", heart);
    Require(json, "type", type);
    Read(json, "rtid", rtid);
    Read(json, "turn", turn);
    Require(json, "ghostMax", ghostMax);
    Require(json, "gfiles", ghostFiles);
    // Comes after `id` and `ghostMax`, since it logs the one and lowers the other.
    ReadGhosts(ListOf(json["ghosts"]));
    Require(json, "map", map);
}

void DRaceStage::ReadGhosts(const List& ghosts) {
    ghostUsers.clear();
    for (const Value& each : ghosts) {
        try {
            ghostUsers.push_back(MakeUser<DUserGhost>(each));
        } catch (const engine::FormatError& error) {
            Log::Warn("race {} is run without one of its ghosts: {}", id, error.what());
            --ghostMax;  // the last place is worked out from it
        }
    }
    // Stable, so ghosts that are level keep the order of the reply.
    std::ranges::stable_sort(ghostUsers, [](const auto& a, const auto& b) { return a->IsAheadOf(*b); });
}

void DRaceLobby::UpdateByJson(const Dict& json) {
    Read(json, "score", score);
    Read(json, "week", week);
    Read(json, "rank", rank);
    Read(json, "reset", reset);
    Read(json, "stage", stage);
    if (!json.Has("ranks")) return;
    ranks.clear();
    for (const Value& each : ListOf(json["ranks"])) ranks.push_back(MakeUser<DUserPvp>(each));
}

int DRaceLobby::remainTime() const {
    return reset - TimeUtil::GetTimeStamp();
}

DRaceRecord::DRaceRecord(const Dict& json) {
    Require(json, "recorded", recorded);
    Require(json, "map", map);
    Require(json, "rank", rank);
    // The cast comes before the division and keeps the fraction: 83450 becomes 83.45, not 83.
    laptime = static_cast<float>(json["laptime"].AsInt()) / 1000;
    users = static_cast<int>(json["ghosts"].AsList().size());
}
