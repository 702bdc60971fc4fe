// The command line of `tools/drive`.
#pragma once

#include "driver/Driver.h"
#include "driver/Route.h"

#include <filesystem>
#include <string>
#include <vector>

struct Orders {
    enum class Task { drive, cars, ghosts, watch, pictures, byHand };

    /// Throws with the usage.
    static Orders Parse(const std::vector<std::string>& words);

    /// One stage after the other, in a window.
    bool IsForAPerson() const { return task == Task::watch || task == Task::byHand; }

    Task task = Task::drive;
    Route::Shelf shelf = Route::Shelf::game;
    std::vector<int> stages;
    std::vector<Driver> drivers;  // none: the proof
    int runs = 1;
    int seed = 1;  // of the first run
    int framesPerSecond = 60;
    int jobs = 1;
    double every = 3;  // seconds between pictures
    bool withCoach = false;
    std::filesystem::path out = ".";  // for the pictures
    std::filesystem::path content;    // whose measurements and ghosts are written; none are without it
};
