// Records the runs that players race against on a track: of each human driver the best one and slower ones, in many
// cars. They are kept in `content/ghosts/<track>.txt`, with the digest of the map that was driven.
#pragma once

#include "driver/Convoy.h"

#include <filesystem>

namespace Ghostwriter {

/// More runs than will be kept. It looks the cars and pets up in a session of its own.
std::vector<Trip> Trips(const Route& route);
/// Throws when too few have finished.
void Keep(const std::filesystem::path& folder, const Route& route, const std::vector<Trip>& trips,
          const std::vector<Outcome>& outcomes);

}  // namespace Ghostwriter
