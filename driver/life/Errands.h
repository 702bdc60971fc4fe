// What a player wants of the game. Each errand begins and ends in the open lobby.
#pragma once

#include "driver/life/Life.h"

#include <span>

struct Errand {
    const char* name;
    int since;  // the stage whose clearing opens it
    int every;  // so many visits
    void (*run)(Life& me);
};

namespace Errands {

std::span<const Errand> AtHome();
std::span<const Errand> InTheShops();
std::span<const Errand> InTheSettings();
std::span<const Errand> OnTheRoad();

/// The next stages of the adventure, each for as long as it takes. At first from the title on. It ends before the
/// results of the last one have been seen.
void FinishStages(Life& me, int count);

/// How many failures in a row a player puts up with before it must be the car's fault. Some jump too low for the
/// driver, who never taps twice where once should do.
constexpr int Patience = 4;
void TakeTheFirstCar(Life& me);

/// To one of the lobby's four islands.
void GoTo(Life& me, const std::string& part);

}  // namespace Errands
