// The game on a disk, killed at some moment of a monkey's play and started again, over and over. Each time it has to
// start without a complaint, with all that it had saved before.
#pragma once

#include <filesystem>

struct Kills {
    /// Throws at the first thing that is wrong.
    void Run(int seed) const;

    std::filesystem::path data;  // the folder of the player's files
    int rounds = 10;
};
