/*
 * Puts moving obstacles into small maps, lets the run's time pass and compares where they stand
 * with places worked out by hand. In the first half a `Field` lays movers and signs beside the
 * road, and a `Watch` built from it parks the car and measures offsets from `Aside`. In the second
 * half a `Chase` sets a chaser behind a car that does drive, and positions there are world
 * coordinates. Time moves on when a test asks for it, so successive waits in one test add up.
 */
#include "ObstacleRun.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "track/obstacles/movements/ObstacleMovingFollowParam.h"
#include "track/obstacles/npc/NpcSignBase.h"

namespace {

using enum PlimboEventType;

constexpr Vec3 Aside{10, 0, 0};  // where movers begin, out of the parked car's way

/// For many cases side by side.
Vec3 Lane(size_t index) {
    // Five blocks keep neighbours apart: in the sign test lane 0 ends at x = 2 and lane 1 at 5 - 2
    // = 3.
    return {5.f * static_cast<float>(index), 0, 0};
}

/// Puts things at offsets from `Aside`, along the world's axes.
struct Field {
    Field& Put(char code, const std::string& name, Vec3 offset, int dirIdx, const std::string& tail) {
        // `SmallMap` counts offsets from its present end with x and z reversed. The place is
        // therefore made relative to `here()` first, and then both axes are negated, while y stays
        // as it is.
        const Vec3 place = Aside + offset - map.here();
        map.Put({code, name, tail, {-place.x, place.y, -place.z}, dirIdx});
        return *this;
    }
    Field& Mover(const std::string& name, const std::string& tail = "") { return Put('j', name, {}, 0, tail); }
    Field& Sign(const std::string& kind, Vec3 offset, int dirIdx, const std::string& tail = "-") {
        return Put('l', "G_NpcSign_" + kind, offset, dirIdx, tail);
    }

    // The road is finished before anything is put beside it, so later calls of `Put` add things
    // without lengthening the car's way.
    SmallMap map = SmallMap().Road(6).Finish();
};

// The base must be built first, because `mover` is looked up in the loaded scene. With several
// movers it is the one at `Aside`, that is lane 0.
struct Watch : ObstacleRun {
    explicit Watch(const Field& field) : ObstacleRun(field.map), mover(obstacle(Aside)) { Park(); }

    Vec3 offset() const { return mover->pos() - Aside; }
    // The comma lets the time pass before the place is read. Calls add up: 0.45 and then 1.55
    // reads the place at 2 s.
    Vec3 OffsetAfter(double seconds) { return RunSeconds(seconds), offset(); }

    Ref<Obstacle> mover;
};

// With both speeds at 2 there is no gathering of speed, so the distance is twice the seconds: 3
// blocks in 1.5 s.
std::string Moving(const std::string& type, const std::string& fields = "movingStartSpeed: 2, movingMaxSpeed: 2") {
    return OwnObstacle(fmt::format("isMoveable: true, movingType: {}, {}", type, fields));
}

TEST(Movements, StraightWaitsOutItsDelayGathersSpeedAndStandsInAPause) {
    // An acceleration of 4 on friction 0.5 works out as 2. Of the 2 s, 0.5 are delay, 1 s of
    // gathering speed covers 1 block, and 0.5 s at full speed 2 covers another, which makes 2
    // blocks.
    Watch run(Field().Mover(
        Moving("straight", "movingStartDelay: 0.5, movingAcc: 4, groundFriction: 0.5, movingMaxSpeed: 2")));
    EXPECT_THAT(run.OffsetAfter(0.45), IsNear(Vec3(0), 0));
    EXPECT_TRUE(run.mover->isColliderEnabled());
    EXPECT_THAT(run.OffsetAfter(1.55), IsNear(Vec3(0, 0, -2), 0.1f));
    const Vec3 before = run.offset();
    // The tolerance of 0 below means that not even one frame of movement may slip through the
    // pause.
    Game.SetPaused(true);
    EXPECT_THAT(run.OffsetAfter(0.2), IsNear(before, 0));
}

TEST(Movements, CurvedFliesAnArcAtItsOwnPace) {
    // The time scale halves the curve's clock. After 1 s it shows 0.5: height 5 * 0.5 - 10 * 0.25
    // / 2 = 1.25, and 3 * 0.5 = 1.5 forward. After 2 s it shows 1, and the height is back at 0.
    Watch run(Field().Mover(
        Moving("curved", "curvedUpwardSpeed: 5, gravity: 10, curvedForwardSpeed: 3, curvedTimeScale: 0.5")));
    EXPECT_THAT(run.OffsetAfter(1), IsNear(Vec3(0, 1.25f, -1.5f), 0.1f));
    EXPECT_THAT(run.OffsetAfter(1), IsNear(Vec3(0, 0, -3), 0.15f));
}

TEST(Movements, TargetTurnsToTheCarAndHitsIt) {
    // The mover starts ten blocks to the side and heads along -z, so it has to turn to meet the
    // parked car. At speed 6 the way takes about 1.7 s, well within the limit of 3.
    Watch run(Field().Mover(Moving("target", "movingStartSpeed: 6, movingMaxSpeed: 6, movingDestroyAfterHit: true")));
    ASSERT_TRUE(run.Until(HIT_OBSTACLE, 3));
    EXPECT_FALSE(run.mover->object().activeSelf());
}

TEST(Movements, APathIsTravelledAsTheMapSays) {
    struct Case {
        const char* tail;
        Vec3 early, late;  // after 0.5 s and 1.25 s
    };
    // A leading 0 gives points in world coordinates, so 10,0,2 is two blocks from `Aside`; a
    // leading 1 counts them from the mover. The last number before the points is the seconds for
    // the way. A fourth value of 1 keeps the mover at the end at 1.25 s, where 0 has already sent
    // it on. The Bezier case takes two controls and an end: halfway, x = (3 * 2 + 2) / 8 = 1 and z
    // = (3 + 3) / 8 = 0.75.
    const Case cases[] = {
        {"0,0,Linear,1,Yoyo,1|10,0,2", {0, 0, 1}, {0, 0, 2}},
        {"1,0,Linear,0,Yoyo,1|2,0,0", {1, 0, 0}, {1.5f, 0, 0}},
        {"1,0,Linear,0,Restart,1|1,0,0|1,0,1", {1, 0, 0}, {0.5f, 0, 0}},
        {"1,0,Linear,0,Incremental,1|2,0,0", {1, 0, 0}, {2.5f, 0, 0}},
        {"1,0,CatmullRom,1,Yoyo,1|1,0,1|2,0,0", {1, 0, 1}, {2, 0, 0}},
        {"1,0,2,1,Yoyo,1|0,0,1|2,0,1|2,0,0", {1, 0, 0.75f}, {2, 0, 0}},
        {"1,0,Linear,0,Yoyo,0|2,0,0", {}, {}},   // no time
        {"1,0,2,1,Yoyo,1|0,0,1|2,0,1", {}, {}},  // too few points for a Bezier curve
    };
    Field field;
    for (size_t i = 0; i < std::size(cases); ++i) field.Put('j', "PO_T1_016_RollingSpike", Lane(i), 0, cases[i].tail);
    Watch run(field);
    const auto movers = engine::Scene::FindComponents<Obstacle>();
    // The second wait adds to the first: 0.5 + 0.75 = 1.25 s.
    for (const auto& [seconds, place] : {std::pair{0.5, &Case::early}, {0.75, &Case::late}}) {
        RunSeconds(seconds);
        for (size_t i = 0; i < std::size(cases); ++i) {
            EXPECT_THAT(movers.at(i)->pos() - Aside - Lane(i), IsNear(cases[i].*place, 0.1f)) << cases[i].tail;
        }
    }
}

TEST(Movements, AHitHoldsAPathForASecondAndAHalf) {
    // Four blocks in 4 s make one a second. Of the 2 s waited the hit takes 1.5, which leaves half
    // a block.
    Watch run(Field().Mover(Moving("path"), "1,0,Linear,1,Yoyo,4|4,0,0"));
    run.mover->ProcHit(run.car(), 1);
    EXPECT_THAT(run.OffsetAfter(2), IsNear(Vec3(0.5f, 0, 0), 0.06f));
}

// The mover heads along -z at two blocks a second, and the sign stands one block ahead.
TEST(Movements, SignsSteerWhoComesTheirWay) {
    struct Case {
        const char* kind;
        int signDirIdx;
        const char* tail;
        Vec3 after;  // 1.5 s
        int dirIdx;
    };
    // The sign is reached after 0.5 s, and the last second brings two blocks in the new direction:
    // 3 is +x, 1 is -x, 2 is +z. A turn sign's own index is the direction in which the mover
    // leaves. The four flags of `TurnCross` stand for 3, 1, 2 and straight on, and without a flag
    // the mover passes. A pause of 0.25 s costs half a block, 3 - 0.5 = 2.5.
    const Case cases[] = {
        {"TurnCCW", 3, "-", {2, 0, -1}, 3},
        {"TurnCW", 1, "-", {-2, 0, -1}, 1},
        {"TurnU", 2, "-", {0, 0, 1}, 2},
        {"TurnCCW", 0, "-", {0, 0, -3}, 0},
        {"TurnCross", 0, "TC,1,0,0,0", {2, 0, -1}, 3},
        {"TurnCross", 1, "TC,0,1,0,0", {-2, 0, -1}, 1},
        {"TurnCross", 0, "TC,0,0,1,0", {0, 0, 1}, 2},
        {"TurnCross", 0, "TC,0,0,0,1", {0, 0, -3}, 0},
        {"TurnCross", 0, "TC,0,0,0,0", {0, 0, -3}, 0},
        {"Jump1", 0, "-", {0, 0, -3.95f}, 0},  // 2.4 blocks in 0.54 s, then on
        {"Jump2", 0, "-", {0, 0, -4.5f}, 0},
        {"Jump3", 0, "-", {0, 0, -5.05f}, 0},
        {"Jump3", 2, "-", {0, 0, -3}, 0},
        {"Pause", 0, "P,5,0,1,1,0", {0, 0, -1.5f}, 0},
        {"Pause", 0, "P,0.25,0,1,1,0", {0, 0, -2.5f}, 0},
        {"Pause", 0, "P,5,0,1,0,0", {0, 0, -3}, 0},
        {"Pause", 0, "P,5,0,1,1,1", {0, 0, -3}, 0},
    };
    Field field;
    for (size_t i = 0; i < std::size(cases); ++i) {
        field.Put('j', Moving("sign"), Lane(i), 0, "");
        field.Sign(cases[i].kind, Lane(i) + Vec3(0, 0, -1), cases[i].signDirIdx, cases[i].tail);
    }
    Watch run(field);
    RunSeconds(1.5);
    // Index i fits case i only while movers are found in the order they were put and the signs
    // between them are no `Obstacle`.
    const auto movers = engine::Scene::FindComponents<Obstacle>();
    for (size_t i = 0; i < std::size(cases); ++i) {
        SCOPED_TRACE(fmt::format("{} {} {}", cases[i].kind, cases[i].signDirIdx, cases[i].tail));
        EXPECT_THAT(movers.at(i)->pos() - Aside - Lane(i), IsNear(cases[i].after, 0.13f));
        EXPECT_EQ(movers.at(i)->dirIdx(), cases[i].dirIdx);
    }
}

TEST(Movements, ASignThatIsMetAtAStandstillHoldsTheMoverForGood) {
    // The sign stands nine blocks away, out of reach in this time, so the direct call below is the
    // one meeting. It comes right after the hit has stopped the mover.
    Watch run(Field().Mover(Moving("sign", "movingAcc: 2, movingMaxSpeed: 2")).Sign("TurnCCW", {0, 0, -9}, 3));
    ASSERT_LT(run.OffsetAfter(0.5).z, 0);
    run.mover->ProcHit(run.car(), 1);
    run.mover->OnSignTriggerEnter(TYPE_OBSTACLE_SIGN::turnLeft, *StageRun::Near<NpcSignBase>(Aside));
    const Vec3 before = run.offset();
    EXPECT_THAT(run.OffsetAfter(0.5), IsNear(before, 0));
}

TEST(Movements, AJumpLandsOnItsMarkerAndStaysInTheNewLane) {
    for (const auto& [kind, code] : {std::pair{"TranStart", "JS"}, {"TranRandom", "JR"}}) {
        RestartSession();
        Field field;
        // The end marker has to be the last thing put here, because the next line names it to the
        // jump sign through `lastUid()`. The way is +x along z = -1, a jump to height 1 and z = 1,
        // and then a turn to +z at x = 2.
        field.Mover(Moving("sign")).Sign("TurnCCW", {0, 0, -1}, 3).Sign("TranEnd", {1, 1, 1}, 3);
        field.Sign(kind, {1, 0, -1}, 0, fmt::format("{},{}", code, field.map.lastUid())).Sign("TurnCCW", {2, 1, 1}, 2);
        Watch run(field);
        ASSERT_TRUE(run.Until([&] { return run.offset().z > 2; }, 3)) << kind;
        EXPECT_THAT(run.offset(), IsNear(Vec3(2, 1, 2), 0.1f)) << kind;
    }
}

TEST(Movements, AWalkerKeepsToItsRoundAlsoInLongFrames) {
    Field field;
    // The four signs are the corners of a square with sides of two blocks around (-1, 0, 0).
    field.Mover("PO_T6_Wolf_C01").Sign("TurnCW", {0, 0, -1}, 1).Sign("TurnCW", {-2, 0, -1}, 2);
    field.Sign("TurnCW", {-2, 0, 1}, 3).Sign("TurnCW", {0, 0, 1}, 0);
    Watch run(field);
    run.SetStep(0.05);
    for (int frame = 0; frame < 400; ++frame) {
        // On the edge of that square the larger of the two distances from the middle is 1.
        // Checking it in 400 frames of 0.05 s covers 20 s of walking, and a corner overrun in a
        // long frame would show.
        const Vec3 fromMiddle = glm::abs(run.OffsetAfter(0.05) - Vec3(-1, 0, 0));
        ASSERT_NEAR(std::max(fromMiddle.x, fromMiddle.z), 1, 0.15) << frame;
    }
}

struct Chase : ObstacleRun {
    // The first and the sixth value are 0 here; the test of rage sets the first to 1 and the test
    // of dawdling the sixth.
    static constexpr char NoMoods[] = "0,3,0,2,1,0,1.4,0,0.5,1,3";

    explicit Chase(const std::string& moods = NoMoods) : ObstacleRun(Map(moods)), chaser(obstacle()) {}

    static SmallMap Map(const std::string& moods) {
        SmallMap map;
        // The chaser is put before any road, so its offset of -2 counts from the start and lands
        // at z = 2, behind a car that leaves along -z. The left turn then leads to +x.
        map.Put({'j', "PO_M_000_Chaser", moods, {0, 0, -2}}).Road(4).Left().Road(3).Flag().Road(20).Finish();
        return map;
    }
    // A cast to a reference throws when the chaser has another kind of movement, so a test can't
    // go on with a wrong one.
    ObstacleMovingFollowParam& follow() const { return dynamic_cast<ObstacleMovingFollowParam&>(*chaser->movement); }

    Ref<Obstacle> chaser;
};

TEST(Chaser, FollowsRoundCornersAndCatchesOnlyACarThatStops) {
    Chase run;
    run.TapAt({0, 0, -4});
    // The turn from 0 to 270 degrees goes down through 360 the short way. Angles between 5 and 265
    // would mean the long way, and this is checked each time the condition is asked.
    ASSERT_TRUE(run.Until([&] {
        EXPECT_THAT(run.chaser->object().euler().y, testing::Not(testing::AllOf(testing::Gt(5), testing::Lt(265))))
            << "it turns the short way round";
        return run.chaser->pos().x > 4;
    }));
    EXPECT_NEAR(run.chaser->pos().z, -4, 0.25);
    EXPECT_EQ(run.energyLost(), 0);

    run.Park();
    ASSERT_TRUE(run.Until(HIT_OBSTACLE, 3));
    RunSeconds(3);
    EXPECT_EQ(run.energyLost(), 1) << "it stands at the car, and bites once";
}

TEST(Chaser, GoesBackToWhereItWasAtTheFlagAndWaits) {
    Chase run;
    run.TapAt({0, 0, -4});
    ASSERT_TRUE(run.Until(CHECK_POINT));
    const Vec3 atFlag = run.chaser->pos();
    RunSeconds(1);
    run.car().ProcDead(TYPE_GAMEOVER::falling);
    ASSERT_TRUE(run.Until(GAME_RESUME));
    // The chaser still waits 3 s after the resume, and 2 s later it is on its way. Its z of -4
    // then shows that it keeps to the road.
    RunSeconds(3);
    EXPECT_THAT(run.chaser->pos(), IsNear(atFlag, 0.06f));
    RunSeconds(2);
    EXPECT_GT(run.chaser->pos().x, 2);
    EXPECT_NEAR(run.chaser->pos().z, -4, 0.25);
}

TEST(Chaser, IsJustSlowerThanACruisingCar) {
    Chase run;
    run.TapAt({0, 0, -4});
    // From z = 2 to the corner at -4 are 6 blocks, about 2.3 s at this pace. After 3 s the chaser
    // is on the second leg, where x alone measures its way.
    RunSeconds(3);
    const float before = run.chaser->pos().x;
    RunSeconds(3);
    EXPECT_NEAR((run.chaser->pos().x - before) / 3, 2.6, 0.06);
}

TEST(Chaser, HasForgottenTheCornerAtTheSecondReviveAndCutsIt) {
    SmallMap map;
    map.Put({'j', "PO_M_000_Chaser", Chase::NoMoods, {0, 0, -2}}).Road(3).Left().Road(2).Flag().Road(20).Finish();
    ObstacleRun run(map);
    const Ref<Obstacle> chaser = run.obstacle();
    run.TapAt({0, 0, -3});
    ASSERT_TRUE(run.Until(CHECK_POINT));
    run.Park();
    for (const bool cutsIt : {false, true}) {
        G.DispatchEvent(EventCreator::ReviveEvent(run.carPosition()));
        ASSERT_TRUE(run.Until([&] { return chaser->pos().x > 0.5f; }));
        // The corner lies at z = -3. A chaser that goes round it is near that line at x = 0.5,
        // while one that cuts across is still above -2.5.
        EXPECT_EQ(chaser->pos().z > -2.5f, cutsIt);
    }
}

TEST(Chaser, EveryThirdBadTurnEnragesItForAWhile) {
    Chase run("1,3,1,2,0.3,0,1.4,0,0.5,1,3");
    RunFrames(2);
    using enum ACTION_RESULT;
    // The great turn between the bad ones does not set the count back: the third bad one is the
    // fourth turn here.
    for (ACTION_RESULT result : {bad, bad, great, bad}) {
        EXPECT_FALSE(run.follow().isBerserk);
        G.DispatchEvent(EventCreator::ActionTurnEvent(Vec3(0), result, 0, false));
    }
    EXPECT_TRUE(run.follow().isBerserk);
    RunSeconds(0.7);
    EXPECT_FALSE(run.follow().isBerserk);
}

TEST(Chaser, DawdlesWhenItIsNear) {
    Chase run("0,3,0,2,1,1,9,1,0.25,5,3");
    RunSeconds(1.2);
    EXPECT_TRUE(run.follow().isLazy);
    // It has moved about 0.55 from z = 2; at its usual 2.6 a second it would have covered some 3
    // blocks.
    EXPECT_NEAR(run.chaser->pos().z, 1.45, 0.2);
}

}  // namespace
