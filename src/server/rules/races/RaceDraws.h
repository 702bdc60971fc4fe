// What the league and the tournament both draw: simulated members, and stages from a bag.
#pragma once

#include "server/balance/GameTables.h"
#include "server/state/CRaceUser.h"

#include <span>

namespace RaceDraws {

// None of the rarest grade.
int GetRandomCar(const GameTables& tables);
int GetRandomPet(const GameTables& tables);

/// One of the game table's simulated users whose index is not among `except`; any of them when that leaves nobody.
CRaceUser GetRandomRaceUser(const GameTables& tables, std::span<const int> except = {});
/// All different, as far as the table reaches.
std::vector<CRaceUser> Members(const GameTables& tables, int count);

/// Takes the next stage out. An empty bag is first filled with all stages, shuffled.
int NextStage(std::vector<int>& bag);

}  // namespace RaceDraws
