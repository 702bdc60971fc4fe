// What people write for the game to read, damaged at random and given to what reads it. Each mistake has to cost one
// clear line, which says where its author finds it, and nothing more.
#pragma once

#include "driver/monkey/Trials.h"

#include <string>
#include <vector>

namespace Mutants {

/// "maps", "islands", "ghosts", "templates", "settings", "scripts".
std::vector<std::string> Kinds();

/// One for each seed, in the folder of the trials. Gives how many did harm.
int Try(const std::string& kind, Trials trials, int firstSeed, int count);

}  // namespace Mutants
