// What a map has to pass before it ships. The exact driver finishes it unhurt and with every coin; it also finishes
// with the coach, from every flag, in the slowest car and in the fastest. Each fork is driven too. Who never taps has
// to fail.
#pragma once

#include "driver/Convoy.h"

namespace Proof {

std::vector<Trip> Trips(const Route& route);
/// It looks the cars up in a session of its own.
std::vector<Trip> TripsInEveryCar();
/// One sentence for each thing that went wrong on that trip.
std::vector<std::string> Faults(const Route& route, const Trip& trip, const Outcome& outcome);

}  // namespace Proof
