// Attempts that may crash, hang or eat up the memory. Each has a seed and a process of its own, so that one which goes
// wrong takes nothing else down, and goes wrong again when it is given its seed alone.
#pragma once

#include <filesystem>
#include <functional>
#include <string>

struct Trials {
    /// Throws when something is wrong. What it prints is kept if it fails.
    using Attempt = std::function<void(int seed)>;

    /// Gives how many of them failed; each is printed with the end of what it had to say.
    int Run(int firstSeed, int count, const Attempt& attempt) const;

    std::string name;
    std::filesystem::path out;  // the folder for the whole of it
    int jobs = 1;
    int mostSeconds = 60;      // of the processor's time, so that a busy machine is no fault
    int mostMegabytes = 1024;  // more than what it began with
    bool findsLeaks = false;   // in a build with sanitizers; it takes a while
    bool keepsAll = false;     // also of those that succeed
};
