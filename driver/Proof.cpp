#include "driver/Proof.h"

#include "driver/shortcut/Shortcut.h"
#include "storage/tables/Tables.h"

namespace Proof {

std::vector<Trip> Trips(const Route& route) {
    std::vector<Trip> trips = {{Drivers::Exact}, {Drivers::Slowest}};
    for (int way = 1; way < route.wayCount(); ++way) {
        for (Driver driver : {Drivers::Exact, Drivers::Slowest}) driver.way = way, trips.push_back({driver});
    }
    for (int flag = 1; flag <= route.flags; ++flag) trips.push_back({{.name = "dozing", .dozesAtFlag = flag}});
    trips.push_back({{.name = "asleep", .isAsleep = true}});
    trips.push_back({{.name = "coached", .isCoached = true}});
    trips.push_back({Drivers::Fastest});
    return trips;
}

std::vector<Trip> TripsInEveryCar() {
    Log::PrintFrom(Log::Level::exception);
    Shortcut::SignIn();
    std::vector<Trip> trips;
    for (int car : TableCar::instance().GetAllIds()) trips.push_back({{.name = Drivers::Exact.name, .car = car}});
    engine::EndSession();
    return trips;
}

std::vector<std::string> Faults(const Route& route, const Trip& trip, const Outcome& outcome) {
    const Driver& driver = trip.driver;
    const Route& way = route.Way(driver.way);
    std::vector<std::string> faults;
    const auto add = [&](const std::string& fault) {
        const std::string flag = driver.dozesAtFlag > 0 ? fmt::format(" at flag {}", driver.dozesAtFlag) : "";
        const std::string fork = driver.way > 0 ? " by " + way.name : "";
        const std::string car = driver.car != Driver().car ? fmt::format(" in car {}", driver.car) : "";
        faults.push_back(fmt::format("{}{}{}{}: {}", driver.name, car, flag, fork, fault));
    };
    const auto place = [&](Place at) { return fmt::format("at block {:.1f}, after {}", at.along, route.Blame(at)); };

    const bool hasFailed = outcome.end == Outcome::End::failed;
    const bool hasEndedWell = driver.isAsleep ? hasFailed : outcome.isCleared() || (driver.isHuman() && hasFailed);
    if (!hasEndedWell) add(fmt::format("{} {}", engine::EnumName(outcome.end), place(outcome.lastAt)));
    if (outcome.complaints > 0) add("the log has complaints");
    if (driver.isAsleep) return faults;
    const int deathsAllowed = driver.dozesAtFlag > 0 ? 1 : 0;
    if (!driver.isHuman() && outcome.deaths > deathsAllowed) add("died " + place(outcome.diedAt[deathsAllowed]));
    if (driver.name != Drivers::Exact.name) return faults;
    if (outcome.lastAt.way != driver.way) add("went another way");
    if (outcome.firstHurtAt) add("hurt " + place(*outcome.firstHurtAt));
    if (outcome.coins < way.coins) add(fmt::format("took {} of {} coins", outcome.coins, way.coins));
    return faults;
}

}  // namespace Proof
