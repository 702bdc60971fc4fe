/*
 * Checks what takes the car or its shots through the air: warps, rams against the boss, missiles
 * and bullets. BossRoad builds the road that the boss tests share, with a sign that the car taps
 * at block 4. Flights are followed by events such as TELEPORT_END, and their results are read from
 * the boss, the score and the shared Game, which is why loops restart the session.
 */
#include "car/CarRun.h"
#include "play/pet/PetControl.h"
#include "play/score/ComboParam.h"
#include "play/score/ScoreManager.h"
#include "track/build/TrackManager.h"
#include "track/obstacles/boss/BossControl.h"
#include "track/obstacles/projectiles/BulletControl.h"
#include "track/obstacles/projectiles/MissileControl.h"

using enum PlimboEventType;

namespace {

/// The boss stands beside the road, on which the sign lies four blocks from the start.
SmallMap BossRoad(const std::string& sign) {
    SmallMap map;
    map.Road(8).Put({'m', "P_Sign_14_Attack2Target", "-"});
    // Must be read before the next Put, since lastUid then belongs to another piece.
    const std::string exit = map.lastUid();
    // Offsets count from the end of the road so far: 4 back from block 8 puts the sign at block 4.
    // Only the sign whose name ends in 2 is linked to the exit, because it carries the car there.
    map.Put({.code = 'm', .name = sign, .tail = sign.ends_with("2") ? "AS," + exit : "-", .offset = {0, 0, -4}});
    map.Put({.code = 'i', .name = "PO_Boss_Big_C01", .tail = exit, .offset = {3, 0, -2}});
    map.Road(12);
    return map;
}

}  // namespace

TEST(Flight, AWarpHopsToItsExitHoldsInAPauseAndCostsSpeed) {
    SmallMap map;
    const Vec3 exit = map.Road(4).Gap(4).Rise(1).Road(1).Put({'m', "P_Sign_04_TransportTarget", "-"}).here();
    map.Put({.code = 'm', .name = "P_Sign_04_Transport", .tail = "JS," + map.lastUid(), .offset = {0, -1, -5}});
    CarRun run(map.Road(5).Finish());
    run.TapAt({0, 0, -4});
    EXPECT_EQ(run.Count(TELEPORT_START), 1);

    RunFrames(35);
    EXPECT_NEAR(run.carPosition().y, exit.y + 2, 0.01f);
    Game.SetPaused(true);
    // Half a second of frames passes in the pause. If the flight went on unseen, the car would be
    // at its exit too early and the frame counts below would not fit.
    const Vec3 held = run.carPosition();
    RunSeconds(0.5);
    EXPECT_EQ(run.carPosition(), held);
    Game.SetPaused(false);

    RunFrames(39);
    // The car stands on the exit a few frames before the flight is reported as over, so position
    // alone does not mean that it has ended.
    EXPECT_EQ(run.Count(TELEPORT_END), 0);
    EXPECT_EQ(run.carPosition(), exit);
    RunFrames(3);
    EXPECT_EQ(run.Count(TELEPORT_END), 1);
    EXPECT_NEAR(Game.carSpeed, 0.7f * run.setting().speedMax, 0.06f);
    EXPECT_TRUE(run.Until(GAME_END));
    EXPECT_EQ(Game.carEnergy, 6);
}

TEST(Flight, ARamStrikesOnceAtTheTopAndTwiceAsHardInFever) {
    for (int power : {1, 2}) {
        RestartSession();
        CarRun run(BossRoad("P_Sign_14_Attack2"), {.stage = 10});
        const BossControl& boss = *run.mode().mgrTrack->boss();
        run.DriveTo({0, 0, -4});
        // This Fever is begun before the tap and lasts only 0.2 seconds, yet the strike more than
        // 0.9 seconds later must still count double.
        if (power == 2) run.car().OnSign_Fever(0.2f);
        run.Tap();
        // Read after the tap, so that the difference below holds only what the strike earns.
        const int score = run.mode().mgrScore->score();

        RunSeconds(0.9);
        EXPECT_EQ(boss.health(), 3);
        ASSERT_TRUE(run.Until([&] { return boss.health() < 3; }, 0.1));
        EXPECT_LT(glm::distance(run.carPosition(), boss.top()), 0.3f);
        ASSERT_TRUE(run.Until(TELEPORT_END, 1));
        EXPECT_EQ(boss.health(), 3 - power);
        EXPECT_EQ(run.mode().mgrScore->score() - score, power * Game.ScoreOf(TYPE_SCORE::bossAttack));
        EXPECT_EQ(run.carPosition(), Vec3(0, 0, -8));
        EXPECT_NEAR(std::remainder(run.car().object().euler().y, 360.f), 0, 0.01f);
        // Even the double strike leaves the boss 3 - 2 = 1 of its health, so the finish must not
        // start.
        EXPECT_EQ(run.Count(START_FINISH_ATTACK_TO_BOSS), 0);
    }
}

TEST(Flight, TheMissileSignFiresOneForEachComboAndAtLeastOne) {
    for (const auto& [combo, missiles] : {std::pair(-1, 1u), std::pair(7, 7u)}) {
        RestartSession();
        CarRun run(BossRoad("P_Sign_14_Attack"), {.stage = 10});
        // A combo of -1 stands for no row at all and must still give one missile; 7 gives seven.
        run.param().combo->count = combo;
        run.TapAt({0, 0, -4});
        EXPECT_EQ(engine::Scene::FindComponents<MissileControl>().size(), missiles);
    }
}

TEST(Flight, ShotsLeaveTheCarOrThePetAndOutrunThem) {
    CarRun run(StraightRoad(12));
    run.car().FireGun(1, true);
    run.car().FireMissile(1, false, 0);
    const Object& bullet = engine::Scene::FindComponent<BulletControl>()->object();
    const Object& missile = engine::Scene::FindComponent<MissileControl>()->object();
    // Compared before any frame runs, while the shots are still where they were fired from.
    EXPECT_EQ(bullet.position(), run.carPosition() + engine::Up * 0.25f);
    EXPECT_EQ(missile.position(), run.car().GetPet()->object().position() + engine::Up * 0.18f);
    RunSeconds(1);
    EXPECT_GT(-bullet.position().z, run.along() + 1);
}

TEST(Flight, NeitherAGlideNorADeathTakesTheCarFromItsExit) {
    SmallMap map;
    const Vec3 exit = map.Road(6).Right().Road(3).Left().Road(2).here();
    CarRun run(map.Road(5).Finish());
    run.UntilAlong(3);
    // The glide is under way when the warp begins. If it survived the flight, it would pull the
    // car off the exit's x after landing, which the last check would show.
    run.car().OnSign_Align(0, 0, -3, 0);
    run.param().ProcTeleport(run.car().object(), exit, Vec3(0));
    RunSeconds(0.3);
    run.car().ProcDead(TYPE_GAMEOVER::instanceDeath);
    EXPECT_EQ(Game.carEnergy, 6);

    ASSERT_TRUE(run.Until(TELEPORT_END));
    RunSeconds(0.3);
    EXPECT_NEAR(run.carPosition().x, exit.x, 0.001f);
}
