// Drives many runs side by side. A stage is loaded once for trips that start alike, and every run is a fork of the game
// at its countdown; so one that crashes takes only itself down.
#pragma once

#include "driver/Ride.h"

struct Trip {
    Driver driver;
    std::uint64_t seed = 1;
};

/// One outcome for each trip. The game runs in sessions of its own, on the virtual clock.
std::vector<Outcome> DriveInConvoy(const Route& route, const std::vector<Trip>& trips, int framesPerSecond, int jobs);
