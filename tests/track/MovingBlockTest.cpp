/*
 * Checks that moving blocks keep to their routes and timing and that they carry the car as they
 * should. Holder writes a 'z' record with the steps and hangs a road block on it; a test then
 * finishes the map, lets a StageRun play it and compares positions. Tracks start at the origin and
 * run towards negative z, so Ahead(3) is at z = -3. A platform that a plate names stays put until
 * the car reaches the plate.
 */
#include "track/TrackTesting.h"
#include "track/gimmicks/MovingBlock.h"

#include <fmt/ranges.h>

namespace {

using Steps = std::vector<std::string>;  // each "delay,duration,0,x,y,z", along the world's axes

// The flags are platform, yoyo and once, in this order.
constexpr char Loops[] = "1,0,0", Yoyo[] = "1,1,0", Once[] = "1,0,1", YoyoOnce[] = "1,1,1";

// With one block, which takes the place of the pen's own.
std::string Holder(SmallMap& map, const char* flags, const Steps& steps, Vec3 offset = {}) {
    // The number of steps goes ahead of them, as the decoder reads that many fields.
    const std::string tail = fmt::format("{}|{}|{}", flags, steps.size(), fmt::join(steps, "|"));
    // The uid must be taken here, before the block is put, because lastUid changes with every
    // record.
    const std::string uid = map.Put({'z', "holder", tail, offset}).lastUid();
    map.Put({.code = 'd', .name = "P_Road_Moving_01", .offset = offset, .parent = uid});
    return uid;
}

TEST(MovingBlocks, EveryKindOfRouteGoesItsWay) {
    // A step that moves nothing costs its delay but not its duration: after wait's 0.2 seconds the
    // next step begins, and the 9 is not spent.
    const std::string a = "0,0.2,0,0,1,0", b = "0,0.2,0,0,2,0", c = "0,0.2,0,0,-4,0", wait = "0.2,9,0,0,0,0";
    // A loop runs its first step once and repeats the others: a, b, c, b, c, b gives 1, 3, -1, 1,
    // -3, -1. With a single step there is nothing to repeat, so it stops. A yoyo goes back over
    // its steps to 0 and, unless it is to run once, sets out again. In the last route a duration
    // of 0 jumps to 5 after 0.1 seconds; the second step then waits 0.1 and rises 2 in 0.4.
    const struct {
        const char* flags;
        Steps steps;
        std::vector<float> heights;  // after each fifth of a second
        bool goesOn;
    } routes[] = {
        {Loops, {a, b, c}, {1, 3, -1, 1, -3, -1}, true},
        {Yoyo, {a, b}, {1, 3, 1, 0, 1, 3}, true},
        {Once, {a, wait, b}, {1, 1, 3, 3, 3, 3}, false},
        {YoyoOnce, {a, b}, {1, 3, 1, 0, 0, 0}, false},
        {Loops, {a}, {1, 1, 1, 1, 1, 1}, false},
        {Loops, {}, {0, 0, 0, 0, 0, 0}, false},
        {Yoyo, {"0,1,0,0,0,0", "0,1,0,0,0,0"}, {0, 0, 0, 0, 0, 0}, true},         // takes no time at all
        {Once, {"0.1,0,0,0,5,0", "0.1,0.4,0,0,2,0"}, {5, 6, 7, 7, 7, 7}, false},  // jumps
    };
    SmallMap map;
    // The pointer difference is the route's index. It sets the blocks side by side from 2 on, in
    // the order in which movingList is compared with routes below.
    for (const auto& route : routes) Holder(map, route.flags, route.steps, {2 + (&route - routes), 0, 0});
    StageRun run(map.Road(9).Finish());
    const std::vector<Ref<MovingBlock>> blocks = run.mode().mgrTrack->movingList;
    ASSERT_EQ(blocks.size(), std::size(routes));

    // From the frame in which they have begun, and in steps that none of them divides.
    run.SetStep(0.2 / 23);
    // Block 0 reaches 1 at the end of its first step, so moment 0 lies 0.2 seconds after the
    // start.
    ASSERT_TRUE(run.Until([&] { return blocks[0]->object().position().y >= 1; }));
    for (size_t moment = 0; moment < 6; ++moment, RunFrames(23)) {
        for (size_t index = 0; index < blocks.size(); ++index) {
            // The fastest step covers 4 in 23 frames, about 0.17 a frame, so the tolerance allows
            // for roughly one frame of lag.
            EXPECT_NEAR(blocks[index]->object().position().y, routes[index].heights[moment], 0.2f)
                << "route " << index << " at " << moment;
        }
    }
    for (size_t index = 0; index < blocks.size(); ++index) EXPECT_EQ(blocks[index]->started, routes[index].goesOn);
}

TEST(MovingBlocks, OneThatWaitsKeepsInStepWithOneThatMovesAcrossAPause) {
    SmallMap map;
    Holder(map, Once, {"0,1,0,0,1,0", "0,1,0,0,1,0"}, {2, 0, 0});
    Holder(map, Once, {"1,1,0,0,1,0"}, {3, 0, 0});
    StageRun run(map.Road(9).Finish());
    // Half a second before the pause and one after it make 1.5. The first block is then at 1.5 and
    // the second, which waits for one second, at 0.5. Had the pause counted for either, the
    // difference would not be 1.
    RunSeconds(0.5);
    Game.SetPaused(true);
    RunSeconds(1);
    Game.SetPaused(false);
    RunSeconds(1);

    const std::vector<Ref<MovingBlock>>& blocks = run.mode().mgrTrack->movingList;
    EXPECT_NEAR(blocks[0]->object().position().y, 1.5f, 0.05f);
    EXPECT_NEAR(blocks[0]->object().position().y - blocks[1]->object().position().y, 1, 0.001f);
}

TEST(MovingBlocks, AFerryWaitsForItsPlateAndCarriesAStoppedCarEveryWay) {
    SmallMap map;
    const std::string ferry = Holder(map.Road(2).Gap(1), Once, {"0.6,1,0,1,0.5,-2", "0,0.5,0,0,-0.5,0"});
    map.Put({.code = 'm', .name = "P_Sign_05_Pause", .tail = "-", .parent = ferry});
    Plate(map, ferry).Gap(9).Road(1).Finish();
    StageRun run(map);
    // Looked up while the ferry still lies at its first place, which is what Near searches by.
    const MovingBlock& block = *StageRun::Near<MovingBlock>(Ahead(3));
    run.DriveTo(Ahead(2));
    EXPECT_FALSE(block.started);

    StopAt(run, Ahead(3));
    // Measured from the block, so that the same value after the trip means the car was carried
    // along x, y and z alike. The two steps add up to (1, 0, -2), which takes the block from z =
    // -3 to -5.
    const Vec3 seat = run.carPosition() - block.object().position();
    ASSERT_TRUE(run.Until([&] { return !block.started; }, 3));
    EXPECT_THAT(block.object().position(), IsAt(Vec3(1, 0, -5)));
    EXPECT_THAT(run.carPosition() - block.object().position(), IsAt(seat));

    run.Tap();
    EXPECT_FALSE(Game.carPaused) << "its stop sign has come along";
}

TEST(MovingBlocks, AFerryTakesAlongWhoeverStopsAsItIsBoardedAndTheLaneToo) {
    SmallMap map;
    const std::string ferry = Holder(map.Road(2).Gap(1), Once, {"2,1,0,-2,0,0"});
    map.Put({.code = 'm', .name = "P_Sign_05_Pause", .tail = "-", .parent = ferry});
    for (int block = 0; block < 5; ++block) {
        // An offset of 2 lies to the right of the pen, which is x = -2 in the world, just where
        // the ferry's step ends.
        map.Gap(1).Put({.code = 'b', .name = "P_Road_01_C01", .tail = "1|", .offset = {2, 0, 0}});
        map.Put({.code = 'j', .name = "PO_T5_005_TileFan", .offset = {2, 0, 0}, .turn = 1});
    }
    StageRun run(map.Finish());
    // The ferry's block begins at 2.5, so the car's middle is still 0.05 short of it.
    StopAt(run, Ahead(2.45f));
    ASSERT_TRUE(run.Until([&] { return run.carPosition().x < -1.9f; }, 4));
    run.Tap();
    // The car must drive on at x = -2; a lane left at 0 would lead it off the new road.
    ASSERT_TRUE(run.Until([&] { return run.carPosition().z < -6; }, 3));
    EXPECT_NEAR(run.carPosition().x, -2, 0.3f);
}

TEST(MovingBlocks, ACarThatDrivesIsOnlyCarriedSidewaysAndByAPlatform) {
    std::vector<Vec3> ways;
    for (const char* flags : {"1,0,1", "0,0,1"}) {
        RestartSession();
        SmallMap map;
        const std::string raft = Holder(map.Road(1), flags, {"0,5,0,0.5,0,-1"});
        for (int block = 0; block < 7; ++block) {
            map.Gap(1).Put({.code = 'b', .name = "P_Road_01_C01", .tail = "1|", .parent = raft});
        }
        StageRun run(map.Road(1).Finish());
        run.DriveTo(Ahead(3));
        const Vec3 before = run.carPosition();
        RunFrames(60);
        ways.push_back(run.carPosition() - before);
    }
    // Subtracting the two runs cancels the car's own driving. The raft drifts 0.5 in five seconds,
    // so 0.1 in these 60 frames; its movement along z, the way the car drives, must not show.
    EXPECT_THAT(ways[0] - ways[1], IsAt(Vec3(0.1f, 0, 0)));
}

}  // namespace
