// Whether the ghosts of a race track drive again as their drivers did.
#pragma once

#include "driver/Route.h"
#include "driver/shortcut/Shortcut.h"

namespace GhostProof {

// These work in sessions of their own.

/// Those that players meet.
std::vector<Recording> Packaged(int track);
/// One sentence for each ghost that arrives at another time, or leaves the road where its driver did not.
std::vector<std::string> Faults(const Route& route, const std::vector<Recording>& recordings, int framesPerSecond);

}  // namespace GhostProof
