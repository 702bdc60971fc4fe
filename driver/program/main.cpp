// `tools/drive`: proves and measures maps by playing them, and shows them. See driver/README.md.
#include "driver/Garage.h"
#include "driver/GhostProof.h"
#include "driver/Ghostwriter.h"
#include "driver/Proof.h"
#include "driver/Tally.h"
#include "driver/program/Orders.h"
#include "driver/program/SideBySide.h"
#include "driver/shortcut/Shortcut.h"
#include "engine/audio/Speakers.h"
#include "engine/platform/App.h"
#include "engine/platform/Window.h"
#include "engine/render/Display.h"
#include "engine/time/Time.h"

#include <fstream>

namespace {

// A smaller sample is printed, but `Measure` does not keep it.
constexpr int RunsOfAMeasurement = 100;

// Goes through all trips, even after a fault, so that one run shows the whole list. `outcomes[i]`
// has to belong to `trips[i]`.
bool PrintFaults(const Route& route, const std::vector<Trip>& trips, const std::vector<Outcome>& outcomes) {
    bool isSound = true;
    for (size_t i = 0; i < trips.size(); ++i) {
        for (const std::string& fault : Proof::Faults(route, trips[i], outcomes[i])) {
            fmt::print("      {} ({})\n", fault, route.name);
            isSound = false;
        }
    }
    return isSound;
}

bool Prove(const Route& route, const std::vector<Trip>& trips, const Orders& orders) {
    const std::vector<Outcome> outcomes = DriveInConvoy(route, trips, orders.framesPerSecond, orders.jobs);
    fmt::print("{}\n", Tally(route, "proof", outcomes).Line());
    return PrintFaults(route, trips, outcomes);
}

bool ProveGhosts(const Route& route, const Orders& orders) {
    const std::vector<std::string> faults =
        GhostProof::Faults(route, GhostProof::Packaged(route.id), orders.framesPerSecond);
    for (const std::string& fault : faults) fmt::print("      {} ({})\n", fault, route.name);
    return faults.empty();
}

// Calls `Keep` before looking for faults: a fault makes the answer false, but does not prevent
// that call, which gets the outcomes too.
bool RecordGhosts(const Route& route, const Orders& orders) {
    const std::vector<Trip> trips = Ghostwriter::Trips(route);
    const std::vector<Outcome> outcomes = DriveInConvoy(route, trips, orders.framesPerSecond, orders.jobs);
    fmt::print("{}\n", Tally(route, "ghosts", outcomes).Line());
    if (!orders.content.empty()) Ghostwriter::Keep(orders.content / "ghosts", route, trips, outcomes);
    return PrintFaults(route, trips, outcomes);
}

// A human may fail, but not get stuck.
bool Measure(const Route& route, const Driver& driver, const Orders& orders) {
    std::vector<Trip> trips;
    // The seeds follow one another, so a run can be repeated alone: seed 5 with 3 runs drives 5, 6
    // and 7, and seed 6 with 1 run is the middle one.
    for (int run = 0; run < orders.runs; ++run) trips.push_back({driver, std::uint64_t(orders.seed + run)});
    const std::vector<Outcome> outcomes = DriveInConvoy(route, trips, orders.framesPerSecond, orders.jobs);
    const Tally tally(route, driver.name, outcomes);
    fmt::print("{}\n", tally.Line());
    // The file gets numbers of human drivers alone, and from no fewer than 100 runs; a short trial
    // leaves it untouched.
    if (!orders.content.empty() && driver.isHuman() && orders.runs >= RunsOfAMeasurement)
        tally.KeepIn(orders.content / "maps/measured.txt");
    return PrintFaults(route, trips, outcomes);
}

// One garage gathers the trips of all stages, so the report comes once, after the last of them.
void CompareCars(const Driver& driver, const Orders& orders) {
    Garage garage;
    for (int stage : orders.stages) {
        const Route route = Route::Load(stage, orders.shelf);
        const std::vector<Trip> trips = garage.Trips(driver, orders.runs, orders.seed);
        garage.Add(trips, DriveInConvoy(route, trips, orders.framesPerSecond, orders.jobs));
    }
    fmt::print("{}\n{}", driver.name, garage.Report());
}

void OpenForAPerson() {
    engine::Window::OpenOnDesktop("Plimbo");
    engine::Time::Use(std::make_unique<engine::SystemTime>());
    engine::Audio::Use(engine::MakeSpeakers());
}

// With the countdown before it and the show after it.
void Show(const Route& route, const Orders& orders, const std::function<void()>& runFrame) {
    constexpr double ShowSeconds = 1.7, BossShowSeconds = 7;
    Driver driver = orders.drivers.empty() ? Drivers::Exact : orders.drivers.front();
    driver.isCoached = orders.withCoach;
    Ride ride(route, driver, true);
    const Outcome outcome = ride.Drive(driver, orders.seed, runFrame);
    const double end = engine::Time::Now() + (route.ringFrom ? BossShowSeconds : ShowSeconds);
    while (engine::Time::Now() < end && !engine::App::Get().isQuitting) runFrame();
    fmt::print("{}\n", Tally(route, driver.name, {&outcome, 1}).Line());
}

void TakePictures(const Route& route, const Orders& orders) {
    std::filesystem::create_directories(orders.out);
    engine::Window::OpenOffScreen();
    // Zero lets the first frame be taken. After that the time counts from the last picture, so
    // with `every` at 3 the next one is due 3 seconds later, on the first frame that reaches it.
    double due = 0;
    int taken = 0;
    Show(route, orders, [&] {
        engine::RunFrame();
        if (engine::Time::Now() < due) return;
        due = engine::Time::Now() + orders.every;
        // Stage 7 begins with 007-001.png. The stage's number keeps apart the pictures of
        // processes that write to the same folder.
        std::ofstream(orders.out / fmt::format("{:03}-{:03}.png", route.id, ++taken), std::ios::binary)
            << engine::Display::Get().CaptureScreen().EncodePng();
    });
}

void PlayByHand(const Route& route) {
    route.OfferItsMap();
    // Has to come before `Enter`, which changes the account and asks the server.
    Shortcut::SignIn();
    Shortcut::Enter({.stage = route.id, .isReplay = false});
    while (!engine::App::Get().isQuitting) engine::RunFrame();
}

bool CarryOut(const Orders& orders, const Route& route) {
    bool isSound = true;
    switch (orders.task) {
        using enum Orders::Task;
        case watch: OpenForAPerson(), Show(route, orders, engine::RunFrame); break;
        case byHand: OpenForAPerson(), PlayByHand(route); break;
        case pictures: TakePictures(route, orders); break;
        case cars: isSound = Prove(route, Proof::TripsInEveryCar(), orders); break;
        case ghosts: isSound = RecordGhosts(route, orders); break;
        case drive:
            if (orders.drivers.empty()) {
                isSound = Prove(route, Proof::Trips(route), orders);
                // `&=` evaluates its right side even after a false, so the ghosts are checked when
                // the proof has failed; likewise below, each driver is measured.
                if (Shortcut::KindOf(route.id) == StageKind::race) isSound &= ProveGhosts(route, orders);
            }
            for (const Driver& driver : orders.drivers) isSound &= Measure(route, driver, orders);
    }
    return isSound;
}

}  // namespace

// Exits with 1 when a stage is not sound, and with 2 when an exception arrives here. What a stage
// throws in a process of its own ends as 1, because `SideBySide` turns it into false.
int main(int argc, char** argv) {
    int exitCode = 0;
    try {
        const Orders orders = Orders::Parse({argv + 1, argv + argc});
        // With drivers, `cars` compares; without them it goes on to the proof in every car, in
        // `CarryOut`.
        if (orders.task == Orders::Task::cars && !orders.drivers.empty()) {
            for (const Driver& driver : orders.drivers) CompareCars(driver, orders);
            return 0;
        }
        if (orders.task != Orders::Task::byHand) fmt::print("{}\n", Tally::Heading());
        if (orders.IsForAPerson()) {
            for (int stage : orders.stages) {
                // One session at a time: it is ended before the next stage loads. After quitting,
                // the call at the end of `main` does it.
                CarryOut(orders, Route::Load(stage, orders.shelf));
                if (engine::App::Get().isQuitting) break;
                engine::EndSession();
            }
        } else {
            Orders ofOne = orders;
            // Shares the jobs among the stages' processes: 8 jobs for 3 stages give each 2, and 2
            // jobs for 5 stages give 0, raised to 1. The list of stages must not be empty.
            ofOne.jobs = std::max(1, orders.jobs / static_cast<int>(orders.stages.size()));
            const bool areSound = SideBySide(orders.stages, orders.jobs, [&](int stage) {
                return CarryOut(ofOne, Route::Load(stage, orders.shelf));
            });
            exitCode = areSound ? 0 : 1;
        }
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        exitCode = 2;
    }
    engine::EndSession();
    return exitCode;
}
