// The league's other members, who race and get on in the adventure in steps of two minutes. No timer runs: whoever
// looks at the league lets them catch up.
#pragma once

#include "server/state/UAccountData.h"

namespace LeagueRules {

/// Up to `now` or the end of the week. When not a step is due, nothing is sorted either.
void SimulateLeagueUsers(UAccountData& account, int now, bool sortRanks);

/// Ranks the members and the player, who comes last among equals, and gives the table. The stored list keeps its order.
std::vector<CRaceUser> GetSortedLeagueMembers(UAccountData& account, const RacerName& me = {});

}  // namespace LeagueRules
