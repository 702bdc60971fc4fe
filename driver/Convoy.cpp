/*
 * Loads a route for each group of trips that start alike, and forks the process there once for
 * every trip. The child drives with its own driver and seed, and leaves its outcome in shared
 * memory; the parent only keeps count of the children and copies the outcomes at the end.
 */
#include "driver/Convoy.h"

#include "engine/time/Time.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <system_error>

namespace {

// What the forks write here, their parent sees.
auto SharedOutcomes(size_t count) {
    static_assert(std::is_trivially_copyable_v<Outcome>);
    const size_t bytes = count * sizeof(Outcome);
    void* memory = mmap(nullptr, bytes, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) throw std::system_error(errno, std::generic_category(), "mmap");
    const auto unmap = [bytes](Outcome* outcomes) { munmap(outcomes, bytes); };
    // A run that dies before it has written leaves the outcome constructed here.
    std::uninitialized_default_construct_n(static_cast<Outcome*>(memory), count);
    return std::unique_ptr<Outcome[], decltype(unmap)>(static_cast<Outcome*>(memory), unmap);
}

void Fork(const std::function<void()>& work) {
    // Text still in the buffer would be copied into the child and could be printed twice.
    std::fflush(stdout);
    const pid_t process = fork();
    if (process < 0) throw std::system_error(errno, std::generic_category(), "fork");
    if (process > 0) return;
    engine::Guarded(work);
    // Skips the exit handlers and static destructors, which are the parent's to run.
    _exit(0);
}

bool StartAlike(const Trip& a, const Trip& b) {
    return a.driver.car == b.driver.car && a.driver.pet == b.driver.pet && a.driver.isCoached == b.driver.isCoached;
}

}  // namespace

std::vector<Outcome> DriveInConvoy(const Route& route, const std::vector<Trip>& trips, int framesPerSecond, int jobs) {
    const auto outcomes = SharedOutcomes(trips.size());
    int underWay = 0;
    for (size_t i = 0; i < trips.size(); engine::EndSession()) {
        engine::Time::Use(std::make_unique<engine::VirtualTime>(1.0 / framesPerSecond));
        Ride ride(route, trips[i].driver);
        // Advances the outer loop's `i`, while `first` stays with the group's first trip. Only
        // neighbours are grouped: cars 1, 1, 2, 1 load the route three times.
        for (const Trip& first = trips[i]; i < trips.size() && StartAlike(first, trips[i]); ++i, ++underWay) {
            if (underWay == jobs) wait(nullptr), --underWay;
            Fork([&] { outcomes[i] = ride.Drive(trips[i].driver, trips[i].seed); });
        }
    }
    while (underWay-- > 0) wait(nullptr);
    return {outcomes.get(), outcomes.get() + trips.size()};
}
