// The league: for a "week" of three hours the player and 99 simulated members collect points; the final place moves the
// player up or down one of nine leagues and may earn a reward. Looking at the table begins a week. One that has ended
// stays in use until the lobby or `GetRaceRewards` closes it.
#pragma once

#include "server/rules/ServerRequest.h"

namespace LeagueRules {

/// How long a week has been running, in seconds, at the moment it is made.
constexpr int GetLeagueElapsedTime() {
    return 600;
}

void MakeLeague(ServerRequest& request);
/// Lets a running week catch up, or begins one if forced. It closes none.
void CheckLeagueEnd(ServerRequest& request, bool forceMakeLeague);
/// A race that was started and never reported counts as the last place.
void CheckUnfinishedRace(UAccountData& account);
/// That stage if it is a race stage; else the next from the league's bag.
int ChoiceLeagueStage(UAccountData& account, int stageId);

/// The reply's "rac".
Dict GetLobbyRaceInfo(const UAccountData& account);
Dict GetRaceInfo(ServerRequest& request, bool forceMakeLeague);
/// The table, the best first.
List GetRaceGlobalRank(ServerRequest& request, const RacerName& me);
/// Closes a week that has ended, and gives the reply's "rewardLeague": "reward" is empty or, once,
/// "points|place|reward|old league|new league"; "new" is 1 when no week runs.
Dict GetPrevLeagueInfo(ServerRequest& request, bool isNewDay);

Dict GetRaceRanks(ServerRequest& request, const RacerName& me);
Dict GetRaceRewards(ServerRequest& request);

// For the panels. Leagues below the first count as the first.
std::optional<CReward> GetLeagueRankReward(int rank, int league);
std::string GetLeagueTitle(int league);
std::string GetLeagueIcon(int league);
/// Where that final place leads.
int NextLeague(int league, int rank);
bool CanLeagueUp(int league);
bool CanLeagueDown(int league);

}  // namespace LeagueRules
