// A monkey's walk through the whole game.
#pragma once

#include <filesystem>

struct Walk {
    /// Throws at the first thing that is wrong.
    void Run(int seed) const;

    std::filesystem::path data;  // the folder of the player's files
    double hours = 1;            // of the game's time
    /// Never ends the program, whose memory then has to stay level after the first hour. Needs a build without
    /// sanitizers, which count otherwise.
    bool isWeighed = false;
};
