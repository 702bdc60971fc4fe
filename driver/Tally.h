// What the runs of one driver on one map add up to: a line of the report, and one of `content/maps/measured.txt`.
#pragma once

#include "driver/Ride.h"

#include <filesystem>
#include <span>

struct Tally {
    Tally(const Route& route, std::string_view driver, std::span<const Outcome> outcomes);

    static std::string Heading();
    std::string Line() const;
    /// Takes the place of the line for the same map and driver.
    void KeepIn(const std::filesystem::path& file) const;

    int id;
    std::string digest, driver;
    int runs, cleared = 0;
    float seconds = 0;           // the median of the clears
    std::array<int, 4> stars{};  // how many clears earned none, one, two and three
    int missions = 0;
    int fevers = 0, runsWithFever = 0;  // whatever became of the run
    int deaths = 0;
    std::string worstSpot = "-";  // where most died
    int deathsThere = 0;
    float tapsASecond = 0;              // the mean of the clears
    std::map<std::string, int> causes;  // how many deaths each has caused, by `Route::Cause`
};
