#include "driver/Proof.h"

namespace Proof {

std::vector<Trip> Trips(const Route& route) {
    std::vector<Trip> trips = {{Drivers::Exact}, {Drivers::Slowest}};
    for (int flag = 1; flag <= route.flags; ++flag) trips.push_back({{.name = "dozing", .dozesAtFlag = flag}});
    trips.push_back({{.name = "coached", .isCoached = true}});
    trips.push_back({Drivers::Fastest});
    return trips;
}

std::vector<std::string> Faults(const Route& route, const Trip& trip, const Outcome& outcome) {
    const Driver& driver = trip.driver;
    std::vector<std::string> faults;
    const auto add = [&](const std::string& fault) {
        const std::string flag = driver.dozesAtFlag > 0 ? fmt::format(" at flag {}", driver.dozesAtFlag) : "";
        faults.push_back(fmt::format("{}{}: {}", driver.name, flag, fault));
    };
    const auto place = [&](float along) { return fmt::format("at block {:.1f}, after {}", along, route.Blame(along)); };

    const bool isHumanFailure = driver.isHuman() && outcome.end == Outcome::End::failed;
    if (!outcome.isCleared() && !isHumanFailure)
        add(fmt::format("{} {}", engine::EnumName(outcome.end), place(outcome.lastAt)));
    const int deathsAllowed = driver.dozesAtFlag > 0 ? 1 : 0;
    if (!driver.isHuman() && outcome.deaths > deathsAllowed) add("died " + place(outcome.diedAt[deathsAllowed]));
    if (outcome.complaints > 0) add("the log has complaints");
    if (driver.name != Drivers::Exact.name) return faults;
    if (outcome.firstHurtAt) add("hurt " + place(*outcome.firstHurtAt));
    if (outcome.coins < route.coins) add(fmt::format("took {} of {} coins", outcome.coins, route.coins));
    return faults;
}

}  // namespace Proof
