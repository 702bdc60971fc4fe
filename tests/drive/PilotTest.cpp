// The driver is the judge of every map, so it has to be right about maps that are wrong, too.
#include "driver/Proof.h"
#include "driver/Tally.h"
#include "engine/platform/Window.h"
#include "engine/time/Time.h"
#include "model/records/DMap.h"
#include "play/Game.h"
#include "support/Testing.h"
#include "support/run/SmallMap.h"

using namespace testing;

namespace {

// A small map, and its route as the compiler would write it.
struct Course {
    Course& Road(int blocks) { return map.Road(blocks), Pass(blocks); }
    Course& Coin() { return map.Coin(), ++route.coins, *this; }
    Course& Flag() { return map.Flag(), ++route.flags, *this; }
    Course& Right() {
        map.Right();
        route.legs.push_back({map.here(), map.heading(), route.length});
        return Tap({.what = "R"});
    }
    Course& Gap(int blocks) {
        const bool isWide = blocks > 1;
        // The cue has to come before Pass, because Tap adds the length so far: a gap after four
        // blocks gets its cue at 4.25. More than one block asks for a double jump.
        Tap({.deed = isWide ? Cue::Deed::doubleJump : Cue::Deed::jump, .what = "gap", .along = 0.25f, .second = 1.1f});
        return map.Gap(blocks), Pass(blocks);
    }
    // Takes along as an offset from the end of the course so far and makes it a distance from the
    // start. The block is that of the end, not of the cue: after eight blocks an offset of -1
    // gives along 7 but block 8.
    Course& Tap(Cue cue) {
        cue.along += route.length;
        cue.block = static_cast<int>(route.length);
        cue.source = "test";
        return route.cues.push_back(cue), *this;
    }
    Course& Pass(int blocks) { return route.length += static_cast<float>(blocks), *this; }

    Outcome Drive(const Driver& driver, int seed = 1, bool isDrawn = false, double step = 1.0 / 60) const {
        RestartSession();
        // Finish works on a copy, so the course stays as laid and can be driven again with another
        // seed or step.
        PutContent(fmt::format("stage/{}", route.id), SmallMap(map).Finish().Text());
        engine::Time::Use(std::make_unique<engine::VirtualTime>(step));
        if (isDrawn) {
            // SDL reads this variable when its video starts, so it must be set before the window
            // opens.
            setenv("SDL_VIDEODRIVER", "offscreen", true);
            engine::Window::Open("Test");
        }
        return Ride(route, driver).Drive(driver, seed);
    }

    std::vector<std::string> Faults(const Driver& driver) const {
        return Proof::Faults(route, {driver}, Drive(driver));
    }

    SmallMap map;
    Route route{.id = 1, .legs = {{}}};
};

TEST(Proof, PassesASoundMapWithEveryDriver) {
    Course course;
    course.Road(4).Right().Road(2).Coin().Road(1).Flag().Road(4).Gap(1).Road(4).Gap(2).Road(3).Right().Road(3);
    const std::vector<Trip> trips = Proof::Trips(course.route);
    ASSERT_EQ(trips.size(), 6u);
    for (const Trip& trip : trips) {
        const Outcome outcome = course.Drive(trip.driver);
        EXPECT_THAT(Proof::Faults(course.route, trip, outcome), IsEmpty());
        // A drive may include deaths and still have no faults: a driver that isAsleep has to die
        // three times here.
        EXPECT_EQ(outcome.deaths, trip.driver.isAsleep ? 3 : trip.driver.dozesAtFlag) << trip.driver.name;
    }
}

TEST(Proof, NamesWhatIsWrongAndWhere) {
    EXPECT_THAT(
        Course().Road(4).Gap(4).Road(4).Faults(Drivers::Slowest),
        ElementsAre(StartsWith("slowest: failed"), AllOf(HasSubstr("died"), EndsWith("gap (block 4) at test"))));

    Course course;
    // Both pieces go onto the map without the route, so no cue warns of the cone on the last of
    // five blocks, block 4. The coin lies 3 to the side, out of reach.
    course.Road(5).map.Obstacle("PO_T1_001_Cone").Put({.code = 'f', .name = "PI_Coin", .offset = {3, 0, 0}});
    course.Road(4).route.coins = 1;
    EXPECT_THAT(course.Faults(Drivers::Exact),
                ElementsAre(StartsWith("exact: hurt at block 4"), "exact: took 0 of 1 coins"));

    Course thrownBack;
    // Eight blocks are laid by now, so this cue stands at 7. A death at 7.5 must be put down to it
    // and not to the gap's cue at 4.25.
    thrownBack.Road(4).Gap(1).Road(3).Tap({.deed = Cue::Deed::watch, .what = "bumper", .along = -1});
    thrownBack.map.Obstacle("PO_T4_Rings_C13");
    EXPECT_THAT(thrownBack.Road(4).Faults(Drivers::Exact), Contains(HasSubstr("died at block 7.5, after bumper")));
}

TEST(Pilot, DrivesInEveryMode) {
    for (const auto& [id, mode] : {std::pair(12, TYPE_GAME_MODE::adventure), std::pair(20043, TYPE_GAME_MODE::crazy),
                                   std::pair(31002, TYPE_GAME_MODE::race)}) {
        Course course;
        // The rounds differ only in the id, so the mode must follow from it. It is set before
        // Faults, since Drive files the map under that id.
        course.Road(6).Right().Road(2).Coin().Road(3).Gap(1).Road(4).route.id = id;
        EXPECT_THAT(course.Faults(Drivers::Exact), IsEmpty()) << id;
        EXPECT_EQ(Game.gameMode, mode);
        EXPECT_EQ(Game.map->id, std::to_string(id));
    }
}

TEST(Pilot, TheSameSeedGivesTheSameScoreDrawnOrNot) {
    Course course;
    course.Road(3).Right().Road(2).Coin().map.Put({'p', "PI_ItemRandomBox"});
    course.Road(1).Right().Road(3).Right().Road(1);
    const auto result = [&](int seed, bool isDrawn) {
        const Outcome outcome = course.Drive(Drivers::Keen, seed, isDrawn, 1.0 / 30);
        EXPECT_TRUE(outcome.isCleared());
        return std::pair(outcome.score, outcome.seconds);
    };
    // Drawing must not change what play does, so score and time have to match exactly. Another
    // seed has to change them, or the first check would prove little.
    const auto first = result(1, false);
    EXPECT_EQ(result(1, true), first);
    EXPECT_NE(result(2, false), first);
}

TEST(Pilot, WhoMissesATurnDrivesOnByItsFork) {
    Route route = Route::Load(179, Route::Shelf::ground);
    // The lists are compared by block, and the cue at the first difference is dropped: with blocks
    // 3, 8, 12 against a fork's 3, 8, 15 it is the third. They must differ before the route's cues
    // run out, as erase needs an element.
    route.cues.erase(std::ranges::mismatch(route.cues, route.forks.at(0).cues, {}, &Cue::block, &Cue::block).in1);
    const Outcome outcome = Ride(route, Drivers::Exact).Drive(Drivers::Exact, 1);
    EXPECT_TRUE(outcome.isCleared());
    EXPECT_THAT(Proof::Faults(route, {Drivers::Exact}, outcome), ElementsAre("exact: went another way"));
}

TEST(Pilot, WhoIsTooLateAtAStopGoesTheNextTime) {
    constexpr Driver Dawdler{.name = "dawdler", .tapError = 0.001f, .lapseChance = 0.7f};
    Course course;
    // It waits for a floor beside the road, which is there for half a second at a time.
    const Vec3 berth = course.Road(4).map.here() + Vec3(-2, 0, 0);
    course.Tap({.deed = Cue::Deed::stop, .what = "stop", .until = Cue::Until::floor, .floorAt = berth});
    course.map.Sign("P_Sign_05_Pause").Put({'z', "holder", "1,1,0|1|0.5,0.2,0,0,1,0", {2, 0, 0}});
    course.map.Put({.code = 'd', .name = "P_Road_Moving_01", .offset = {2, 0, 0}, .parent = course.map.lastUid()});
    course.Road(5);
    for (const int seed : {1, 2, 3}) EXPECT_TRUE(course.Drive(Dawdler, seed).isCleared()) << seed;
}

TEST(Route, ARingHasNoEndAndACrossingNoDoubt) {
    // Four blocks of approach, then a square of six.
    const Route ring{
        .length = 28,
        .ringFrom = 4,
        .legs = {{{4, 0, 0}, 1, 0}, {{0, 0, 0}, 0, 4}, {{0, 0, -6}, 1, 10}, {{-6, 0, -6}, 2, 16}, {{-6, 0, 0}, 3, 22}},
        .cues = {{.along = 4}, {.along = 10}, {.along = 22}}};
    // The ring closes where 28 meets 4. Seen from 27.5, a place two blocks into the second leg is
    // 6, on the next lap.
    EXPECT_EQ(ring.Locate({0, 0, -2}, 0, 27.5f), 6);
    // Several legs meet at the origin, and the heading decides between them: the last leg reaches
    // it at 28, the approach at 4.
    EXPECT_EQ(ring.Locate({0, 0, 0}, 3, 27), 28);
    EXPECT_EQ(ring.Locate({0, 0, 0}, 1, 3), 4);
    EXPECT_EQ(ring.Locate({-3, 0, -3}, 1, 3), std::nullopt);
    // From 26 to 28 is two blocks, and 28 is 4 again. From 11 to 10 one block back is shorter than
    // 23 ahead, hence -1.
    EXPECT_EQ(ring.Distance(26, 4), 2);
    EXPECT_EQ(ring.Distance(11, 10), -1);
    EXPECT_EQ(ring.CueAfter(2), 0u);
    EXPECT_EQ(ring.CueFrom(23), 0u);
}

TEST(Tally, KeepsOneLineForAMapAndDriverAndBlamesTheWorstSpot) {
    Route route{.id = 12,
                .digest = "old",
                .cues = {{.what = "L", .cause = "fan", .source = "a:1", .block = 5, .along = 5},
                         {.what = "L", .cause = "L", .source = "a:1", .block = 9, .along = 9}}};
    const Outcome runs[] = {{.end = Outcome::End::cleared, .seconds = 40, .stars = 3, .wonMission = true, .taps = 30},
                            {.end = Outcome::End::cleared,
                             .seconds = 30,
                             .stars = 1,
                             .taps = 15,
                             .bites = 5,
                             .diedAt = {{{6}}},
                             .deaths = 1},
                            {.end = Outcome::End::cleared, .seconds = 31, .stars = 3, .taps = 31},
                            {.end = Outcome::End::failed, .diedAt = {{{10}, {11}, {10}}}, .deaths = 3}};
    const auto file = ScratchFolder() / "measured.txt";
    Tally(route, "keen", runs).KeepIn(file);
    Tally({.id = 2, .digest = "other"}, "keen", {}).KeepIn(file);
    route.digest = "new";
    Tally(route, "keen", runs).KeepIn(file);

    // Map 2 comes before 12 by number, and the new digest has replaced the old line. 31.0 is the
    // middle of the cleared times 30, 31 and 40, not their mean. The death at 6 follows the cue at
    // 5, caused by the fan; those at 10, 11 and 10 follow the cue at 9.
    EXPECT_THAT(ReadFile(file), EndsWith("from\n2 other keen 0 0 0.0 0 0 0 0 0.00\n"
                                         "12 new keen 4 3 31.0 2 1 4 3 0.75 L:3 chaser:2 fan:1\n"));
    EXPECT_EQ(Tally(route, "keen", runs).worstSpot, "L (block 9) at a:1");
}

}  // namespace
