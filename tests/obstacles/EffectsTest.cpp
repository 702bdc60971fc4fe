#include "ObstacleRun.h"
#include "play/stage/EffectEnvironment.h"
#include "scenes/animation/CTSAnimation.h"

namespace {

using enum PlimboEventType;

SmallMap WithEffect(const std::string& record, int turn = 0) {
    return ObstacleRun::Meeting(OwnObstacle(fmt::format("tid: 7, behaviours: [{{{}}}]", record)), turn);
}

// The car is held inside for 1.1 s, in which a stay effect acts at 0, 0.5 and 1.
TEST(Effects, OnceActsOnceAndStayOnEveryInterval) {
    struct Case {
        std::string kind, values;
        int (*deeds)(ObstacleRun&);
    };
    const Case cases[] = {
        {"damageValue", "amount: 1", [](ObstacleRun& run) { return run.energyLost(); }},
        {"coin", "prob: 1", [](ObstacleRun& run) { return run.Count(COIN); }},
        {"score", "prob: 1, amount: 70", [](ObstacleRun& run) { return run.score() / 70; }},
    };
    for (const Case& each : cases) {
        for (const auto& [timing, deeds] : {std::pair{"Once", 1}, {"Stay", 3}}) {
            RestartSession();
            ObstacleRun run(WithEffect(fmt::format("type: {}{}, duration: 0.5, {}", each.kind, timing, each.values)));
            ASSERT_TRUE(run.Until(HIT_OBSTACLE));
            run.Park();
            RunSeconds(1.1);
            EXPECT_EQ(each.deeds(run), deeds) << each.kind << timing;
        }
    }
}

TEST(Effects, WithoutAChanceNothingIsPaid) {
    ObstacleRun run(WithEffect("type: scoreOnce, amount: 70"));
    run.DrivePastSpot();
    EXPECT_EQ(run.Count(HIT_OBSTACLE), 1);
    EXPECT_EQ(run.score(), 0);
}

TEST(Effects, AStayEffectSparesACarThatSmashesThrough) {
    ObstacleRun run(WithEffect("type: damageValueStay, amount: 1, duration: 0.01"));
    run.param().fever->Use();
    run.DrivePastSpot();
    EXPECT_EQ(run.energyLost(), 0);
}

TEST(Effects, SpeedIsLostDownToTheRecordsLeast) {
    const std::pair<const char*, float (*)(float)> cases[] = {
        {"type: speedPercentOnce, percent: -0.25", [](float speed) { return speed * 0.75f; }},
        {"type: speedValueOnce, amount: -30", [](float speed) { return speed - 1; }},
        {"type: speedPercentOnce, percent: -0.9, speedMin: 60", [](float) { return 2.f; }},
        {"type: speedPercentStay, percent: -0.2, duration: 0.05, speedMin: 45", [](float) { return 1.5f; }},
        {"type: speedValueStay, amount: -15, duration: 0.05, speedMin: 45", [](float) { return 1.5f; }},
    };
    for (const auto& [record, slowed] : cases) {
        RestartSession();
        ObstacleRun run(WithEffect(record));
        float most = 0, least = 99;
        run.Until([&] {
            const float speed = run.param().move->speed;
            run.Count(HIT_OBSTACLE) == 0 ? most = speed : least = std::min(least, speed);
            return run.carPosition().z < -4;
        });
        EXPECT_NEAR(least, slowed(most), 0.08) << record;
    }
}

TEST(Effects, StatesAreSetForTheirDuration) {
    const std::pair<const char*, bool (StatusParam::*)() const> cases[] = {
        {"stun", &StatusParam::isStun},
        {"reverse", &StatusParam::isReverse},
        {"momentaryShield", &StatusParam::isMomentaryShield},
    };
    for (const auto& [type, holds] : cases) {
        RestartSession();
        ObstacleRun run(WithEffect(fmt::format("type: {}, duration: 0.5", type)));
        ASSERT_TRUE(run.Until(HIT_OBSTACLE));
        RunSeconds(0.4);
        EXPECT_TRUE(std::invoke(holds, *run.param().status)) << type;
        RunSeconds(0.15);
        EXPECT_FALSE(std::invoke(holds, *run.param().status)) << type;
    }
}

TEST(Effects, AClipTakesTheButtonAwayOnlyWhenItHasADuration) {
    for (const auto& [type, blocks] : {std::pair{"animationOnce", true}, {"animationStay", false}}) {
        RestartSession();
        ObstacleRun run(WithEffect(fmt::format("type: {}, modelAnim: Spin, duration: 0.5", type)));
        ASSERT_TRUE(run.Until(HIT_OBSTACLE));
        EXPECT_TRUE(run.car().modelAnim->IsPlaying("Spin")) << type;
        EXPECT_EQ(run.car().jumpAvailable(), !blocks) << type;
    }
}

TEST(Effects, AParticleIsShownByTheHitAndHiddenForTheNextLife) {
    for (const char* type : {"particleOnce", "particleStay"}) {
        RestartSession();
        ObstacleRun run(WithEffect(fmt::format("type: {}, particle: Spark, duration: 1", type)));
        const Ref<Obstacle> obstacle = run.obstacle();
        const Ref<Object> spark = obstacle->object().FindChild("Spark");
        obstacle->UsePool();
        run.DrivePastSpot();
        EXPECT_TRUE(spark->activeSelf()) << type;
        obstacle->UsePool();
        EXPECT_FALSE(spark->activeSelf()) << type;
    }
}

TEST(Effects, APushHoldsWhileTheCarIsInsideAndFacesAsAsked) {
    const std::tuple<const char*, int, Vec3> cases[] = {
        {"PO_T5_003_TileBelt", 0, {0, 0, -1.5f}}, {"PO_T5_003_TileBelt", 2, {0, 0, 1}},   {"PO_T5_003_TileBelt", 1, {}},
        {"PO_T5_005_TileFan", 1, {-1.2f, 0, 0}},  {"PO_T5_005_TileFan", 3, {1.2f, 0, 0}}, {"PO_T5_005_TileFan", 0, {}},
    };
    for (const auto& [name, turn, push] : cases) {
        SCOPED_TRACE(fmt::format("{} turned {}", name, turn));
        RestartSession();
        ObstacleRun run(ObstacleRun::Meeting(name, turn));
        ASSERT_TRUE(run.Until(HIT_OBSTACLE));
        EXPECT_THAT(run.param().effect->pushClampOffset, IsNear(push, 0.001f));
        run.DrivePastSpot();
        EXPECT_THAT(run.param().effect->pushClampOffset, IsNear(Vec3(0), 0));
        EXPECT_NEAR(run.carPosition().x, glm::sign(push.x) * 0.2f, 0.02) << "it stays in its lane";
    }
}

TEST(Effects, ThePadThrowsTwiceAsFarAsAJump) {
    ObstacleRun run(ObstacleRun::Meeting("PO_T4_007_JumpPad"));
    ASSERT_TRUE(run.Until(HIT_OBSTACLE));
    const float takeOff = run.carPosition().z;
    RunFrames(3);
    ASSERT_TRUE(run.Until([&] { return run.car().isGrounded(); }));
    EXPECT_NEAR(takeOff - run.carPosition().z, 2 * 1.49, 0.25);
}

TEST(Effects, IceSlidesTheCarAsideButKeepsItOnTheRoad) {
    ObstacleRun run(ObstacleRun::Meeting("PO_T5_004_TileIce"));
    ASSERT_TRUE(run.Until(HIT_OBSTACLE));
    EXPECT_FALSE(run.car().jumpAvailable());
    RunSeconds(0.9);
    EXPECT_TRUE(run.car().jumpAvailable());
    EXPECT_NE(run.carPosition().x, 0);
    EXPECT_LE(std::abs(run.carPosition().x), 0.201f);
}

TEST(Effects, DeathCostsItsDamageAndAWholeHeart) {
    ObstacleRun run(WithEffect("type: death, damage: 1"));
    ASSERT_TRUE(run.Until(BATTERY_REVIVE));
    RunSeconds(0.1);
    EXPECT_EQ(run.energyLost(), 3);
}

TEST(Effects, AThrowKillsWhenTheCarHasArrived) {
    ObstacleRun run(WithEffect("type: tweenThrow, distance: 2, height: 1, duration: 0.5", 1));
    ASSERT_TRUE(run.Until(HIT_OBSTACLE));
    RunSeconds(0.48);
    EXPECT_THAT(run.carPosition(), IsNear(ObstacleRun::Spot + Vec3(-2, 1, 0), 0.15f));
    EXPECT_EQ(run.Count(BATTERY_REVIVE), 0);
    EXPECT_TRUE(run.Until(BATTERY_REVIVE, 0.2));
}

}  // namespace
