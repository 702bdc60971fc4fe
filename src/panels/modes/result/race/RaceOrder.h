// The racers in the order in which the results show them: the ghosts, the fastest recording first, and the player at
// the place that the race mode has worked out.
#pragma once

#include "model/CheckedPtr.h"
#include "model/records/DUser.h"

namespace RaceOrder {

/// None when the race was run alone.
std::vector<CheckedPtr<DUserGhost>> Ghosts();
/// From 1 to the number of racers, whatever `Game.result` says.
int MyPlace();
/// `isClear`: the player has a time.
std::vector<CheckedPtr<DUserGhost>> Racers(bool isClear);

}  // namespace RaceOrder
