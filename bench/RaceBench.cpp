// What four ghosts add to the picture of a race.
#include "Bench.h"
#include "driver/Ride.h"
#include "tools/Yardsticks.h"

#include <ctime>

using namespace engine;

namespace {

constexpr int Track = 30001;

/// The milliseconds of processor time that a frame takes, from the start to the finish.
double MeasureRace(bool withRivals) {
    OpenUnseenWindow();
    std::clock_t spent = 0;
    int frames = 0;
    {
        Ride ride(Route::Load(Track), Drivers::Keen, withRivals);
        ride.Drive(Drivers::Keen, 1, [&] {
            spent -= std::clock();
            RunFrame();
            spent += std::clock();
            ++frames;
        });
    }
    EndSession();
    return 1000.0 * spent / CLOCKS_PER_SEC / frames;
}

}  // namespace

void BenchRace() {
    const double alone = MeasureRace(false), together = MeasureRace(true);
    Report("a frame of a race track, alone", alone, "ms");
    Report("  with four ghosts", together, "ms");
    Report("  against the track alone", together / alone, "×", "below 1.3");
}
