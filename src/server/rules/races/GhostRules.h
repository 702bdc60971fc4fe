// Whom the player races against: recorded runs, some faster and some slower than the player usually is on that stage.
#pragma once

#include "server/state/UAccountData.h"

#include <functional>

/// A row of the race database.
struct ghosts {
    static void Describe(auto& d) {
        d.Field("id", &ghosts::id);
        d.Field("stage", &ghosts::stage);
        d.Field("time", &ghosts::time);
        d.Field("cid", &ghosts::cid);
        d.Field("pid", &ghosts::pid);
        d.Field("data", &ghosts::data);
    }

    int id = 0;
    int stage = 0;
    int time = 0;          // milliseconds
    int cid = 0, pid = 0;  // its car and its pet
    std::string data;      // the recording
};

/// All runs on a stage that the client could replay, in any order.
using GhostSource = std::function<std::vector<ghosts>(int stageId)>;

namespace GhostRules {

inline constexpr int LeagueOpponents = 4;
inline constexpr int NoAverage = -1;

/// In milliseconds. A stage keeps five times at most: the sixth finds them merged into their mean.
void AddRaceTime(UAccountData& account, int stageId, int time);
int GetRaceTimeAverage(const UAccountData& account, int stageId);

// Without an average any run will do. Fewer than are needed come back only when there are no more.
std::optional<ghosts> ChooseForTournament(std::vector<ghosts> runs, int average, int step);
std::vector<ghosts> ChooseForLeague(std::vector<ghosts> runs, int average, int league);

}  // namespace GhostRules
