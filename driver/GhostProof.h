// Whether the ghosts that players meet on a track drive again as their drivers did.
#pragma once

#include "driver/Route.h"

namespace GhostProof {

/// One sentence for each packaged ghost that arrives at another time, or leaves the road where its driver did not. The
/// races are run in sessions of their own.
std::vector<std::string> Faults(const Route& route, int framesPerSecond);

}  // namespace GhostProof
