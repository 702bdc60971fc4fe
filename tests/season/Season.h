// A player who is at home in the races and the crazy mode, on the packaged tracks and against the packaged ghosts. The
// driver has the wheel, and everything else is a tap.
#pragma once

#include "driver/Driver.h"
#include "racelobby/RaceVisit.h"

class Season : public RaceVisit {
public:
    using RaceVisit::RaceVisit;

    /// The car and the pet that a proof of the maps calls the fastest.
    void TakeTheFastestCar();

    /// From the tap that has started a run to its end. With a number, the player gives up after so many seconds. False
    /// when the car has not arrived.
    bool Drive(const Driver& driver = Drivers::Fastest, std::optional<double> givesUpAfter = {});

    // The same from the page of the league, which may still have to be joined, or of the tournament. They give the
    // place in the result, and expect the HUD to show it too.
    int RaceInTheLeague(const Driver& driver = Drivers::Fastest, std::optional<double> givesUpAfter = {});
    int RaceInTheTournament(const Driver& driver = Drivers::Fastest, std::optional<double> givesUpAfter = {});

    /// Skips what a result shows before the button is there.
    void TapThroughTo(const std::string& button);

private:
    int Race(const Driver& driver, std::optional<double> givesUpAfter);
    void BuyKeysAndStart();
};
