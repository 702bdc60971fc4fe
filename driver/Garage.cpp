#include "driver/Garage.h"

#include "driver/shortcut/Shortcut.h"
#include "storage/tables/Tables.h"

Garage::Garage() {
    Shortcut::SignIn();
    for (int id : TableCar::instance().GetAllIds()) {
        const RowCar car = TableCar::instance().GetInfo(id);
        cars_.push_back({id, Localization2::Get(car.name), car.grade});
    }
    engine::EndSession();
}

std::vector<Trip> Garage::Trips(Driver driver, int runs, int seed) const {
    std::vector<Trip> trips;
    for (const Record& car : cars_) {
        driver.car = car.id;
        for (int run = 0; run < runs; ++run) trips.push_back({driver, std::uint64_t(seed + run)});
    }
    return trips;
}

void Garage::Add(const std::vector<Trip>& trips, const std::vector<Outcome>& outcomes) {
    for (size_t i = 0; i < trips.size(); ++i) {
        Record& car = *std::ranges::find(cars_, trips[i].driver.car, &Record::id);
        ++car.runs;
        car.cleared += outcomes[i].isCleared();
        car.threeStars += outcomes[i].stars == 3;
        car.fevers += outcomes[i].fevers;
    }
}

std::string Garage::Report() const {
    std::string lines = " car  grade  runs  cleared  three stars  fevers  name\n";
    for (const Record& car : cars_) {
        lines += fmt::format("{:>4}{:>7}{:>6}{:>9}{:>13}{:>8}  {}\n", car.id, car.grade, car.runs, car.cleared,
                             car.threeStars, car.fevers, car.name);
    }
    return lines;
}
