// The command line of `tools/shake`.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

struct Orders {
    /// Throws with the usage.
    static Orders Parse(const std::vector<std::string>& words);

    std::vector<std::string> kinds;
    int seed = 1;   // the first
    int count = 0;  // of seeds; 0 leaves it to the kind
    double hours = 10;
    int jobs = 1;
    std::filesystem::path out = "shaken";
};
