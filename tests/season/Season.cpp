/*
 * Drives races and crazy runs from the tap that starts them to their result, with a pilot at the
 * wheel. The league and the tournament each open their own ready page and then share one path,
 * which buys keys when none are left, drives, and compares the place in the result with the HUD. A
 * run that does not begin, or a button that is not reached, throws.
 */
#include "season/Season.h"

#include "driver/Pilot.h"
#include "driver/shortcut/Shortcut.h"
#include "model/records/DBattery.h"
#include "ui/ingame/racers/WidPvpRank.h"

namespace {

int PlaceInTheHud() {
    for (const auto& tag : engine::Scene::FindComponents<ItemGhostUserRankTag>()) {
        if (tag->sprFrame->activeSelf()) return std::stoi(tag->lblRank->text());
    }
    throw std::runtime_error("the player has no place in the HUD");
}

}  // namespace

void Season::TakeTheFastestCar() {
    const Driver& driver = Drivers::Fastest;
    GSApi::local().Test_UnlockCar(driver.car);
    GSApi::local().Test_UnlockPet(driver.pet);
    DRequestParam units;
    units.Add("nc", driver.car);
    units.Add("np", driver.pet);
    GSApi::impl().ChangeCharacter(units, {}, {});
}

bool Season::Drive(const Driver& driver, std::optional<double> givesUpAfter) {
    Until("scene GameLoading");
    Pilot pilot(Route::Load(std::stoi(Game.map->id)));
    pilot.Seat(driver, 1);
    const bool hasBegun = WaitFor([&] {
        // Some starts wait for a jump, so it is pressed until "go" is heard.
        if (Shortcut::WaitsForThePlayer()) Shortcut::PressJump();
        return Heard("go");
    });
    if (!hasBegun) throw std::runtime_error("the run does not begin");

    bool hasArrived = false;
    const auto hasEnded = [&] {
        pilot.Steer();
        hasArrived = Heard("cleared");
        return hasArrived || Heard("failed");
    };
    // Without a limit the run gets 200 seconds and a timeout is an error; with one, the timeout is
    // the moment to give up through the exit buttons.
    if (WaitFor(hasEnded, givesUpAfter.value_or(200))) return hasArrived;
    if (!givesUpAfter) throw std::runtime_error("the run does not end");
    Escape();
    Tap("btnExit");
    Tap("btnYes");
    Until("failed");
    return false;
}

int Season::RaceInTheLeague(const Driver& driver, std::optional<double> givesUpAfter) {
    RunSeconds(0.5);
    TapIfThere("btnJoin");
    TapThroughTo("Front/btnStart");
    Until("opened gameReadyRace5B");
    return Race(driver, givesUpAfter);
}

int Season::RaceInTheTournament(const Driver& driver, std::optional<double> givesUpAfter) {
    TapThroughTo("btnStart");
    Until("opened gameReadyRace2B");
    return Race(driver, givesUpAfter);
}

int Season::Race(const Driver& driver, std::optional<double> givesUpAfter) {
    // Read before the tap, to know whether the key shop will open instead of the race.
    const bool hasKey = G.BATTERY->GetCount(TYPE_BATTERY::race) > 0;
    Tap("Buttons/btnStart");
    if (!hasKey) BuyKeysAndStart();
    const bool hasArrived = Drive(driver, givesUpAfter);
    const int place = Game.result->rank;
    EXPECT_EQ(PlaceInTheHud(), place);
    if (!hasArrived) {
        // A car that has not arrived ranks behind all ghosts: with one ghost it is second.
        EXPECT_EQ(place, std::ssize(G.LOBBY_RAC->stage->ghostUsers) + 1);
    }
    return place;
}

void Season::BuyKeysAndStart() {
    Until("opened batteryRace");
    Tap("btnBuy");
    Until("opened buyConfirm");
    Tap("Buttons/btnBuy");
    Until("opened keyPurchaseConfirm");
    Escape();
    Until("closed keyPurchaseConfirm");
    RunSeconds(0.5);
    Tap("Buttons/btnStart");
}

void Season::TapThroughTo(const std::string& button) {
    const auto tap = [&] {
        RunSeconds(0.5);
        // Tapping btnSkip yields false, so the wait goes on until the wanted button itself is
        // tapped.
        return TapIfThere(button) || (TapIfThere("btnSkip"), false);
    };
    if (!WaitFor(tap)) throw std::runtime_error("no way leads to " + button);
}
