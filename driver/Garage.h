// What each car changes for a player: the same runs in all of them, added up over the stages.
#pragma once

#include "driver/Convoy.h"

class Garage {
public:
    /// Looks the cars up in a session of its own.
    Garage();

    /// So many runs of that driver in every car.
    std::vector<Trip> Trips(Driver driver, int runs, int seed) const;
    void Add(const std::vector<Trip>& trips, const std::vector<Outcome>& outcomes);
    /// A line for each car.
    std::string Report() const;

private:
    struct Record {
        int id;
        std::string name;
        int grade;
        int runs = 0, cleared = 0, threeStars = 0, fevers = 0;
    };

    std::vector<Record> cars_;  // in the order of the album, from the first car on
};
