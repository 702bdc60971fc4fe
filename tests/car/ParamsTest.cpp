/*
 * Checks the rules of energy, Fever, shield, speed, final score and obstacle settings one at a
 * time. Most tests put a car on a straight road, write straight into its params or setting, call
 * the one method in question and compare the value it returns with the state and the events that
 * it leaves. Values set by hand stay for the rest of the test, so later lines often build on
 * earlier ones.
 */
#include "car/CarRun.h"
#include "play/car/params/AnimationParam.h"

using enum PlimboEventType;
using testing::ElementsAre;

TEST(Energy, KeepsWithinItsBoundsAndWarnsOfTheLastHeart) {
    CarRun run(StraightRoad(12));
    EnergyParam& energy = *run.param().energy;
    const struct {
        int before, point, change, hearts;
        std::vector<PlimboEventType> events;
    } cases[] = {
        {4, 5, 2, 3, {}}, {6, -1, -1, 2, {}}, {3, -5, -3, 0, {ENERGY_EMPTY}}, {0, 2, 2, 1, {ENERGY_ONE_REMAIN}}};
    // Incr returns the change that took effect: 4 + 5 stops at the limit of 6 and gives 2, while 3
    // - 5 stops at 0 and gives -3. Two points make a heart and an odd one does not count, so 5
    // points are 2 hearts.
    for (const auto& [before, point, change, hearts, events] : cases) {
        energy.remains = before;
        run.events.clear();
        EXPECT_EQ(energy.Incr(point), change);
        EXPECT_EQ(Game.carEnergy, before + change);
        EXPECT_EQ(run.param().GetRemainHeartNum(), hearts);
        EXPECT_EQ(run.events, events);
    }

    run.car().OnSign_EnergyCharge(9);
    run.car().OnSign_EnergyCharge(1);
    // The first charge fills the car up; the second finds no room and must not be reported.
    EXPECT_EQ(run.Count(BATTERY_CHARGE), 1);
}

TEST(Boosters, GiveAHeartAChargedFeverAndOneForgivenCombo) {
    // The boosters must be chosen before the car is set up, as they shape its energy and setting
    // at the start.
    CarRun run(StraightRoad(12), {.onReply = [] { Game.useBooster1 = Game.useBooster2 = Game.useBooster3 = true; }});
    EXPECT_EQ(Game.carEnergy, 8);
    EXPECT_EQ(run.setting().comboCancelIgnoreCount, 1);
    RunSeconds(0.2);
    run.TapFever();
    EXPECT_EQ(run.Count(FEVER_START), 1);
}

TEST(Fever, IsFasterForItsTimeAndLeavesAMomentOfSafety) {
    CarRun run(StraightRoad(20));
    CarSetting& setting = run.setting();
    FeverParam& fever = *run.param().fever;
    setting.feverTimeScaleIncr = 0.2f;
    setting.boosterFeverDuration = 5;
    // The booster's time serves once: 5 * 1.2 = 6. The next use falls back on the ordinary 3
    // seconds, 3 * 1.2 = 3.6.
    EXPECT_FLOAT_EQ(fever.Use(), 6);
    EXPECT_FLOAT_EQ(fever.Use(), 3.6f);
    EXPECT_FLOAT_EQ(run.car().UseItem(TYPE_ITEM::fever, 0, 5), 1.2f * setting.itemTime.at(TYPE_ITEM::fever));
    EXPECT_EQ(fever.speedMax, setting.feverSpeedMax);

    run.events.clear();
    run.car().OnSign_Fever(1);
    // One second is stretched to 1.2, so 0.6 is half of it, and the 0.7 that follow go past the
    // end.
    RunSeconds(0.6);
    EXPECT_EQ(Game.carSpeed, setting.feverSpeedMax);
    EXPECT_NEAR(fever.percent(), 0.5f, 0.02f);
    RunSeconds(0.7);
    EXPECT_EQ(Game.carSpeed, setting.speedMax);
    EXPECT_TRUE(run.param().status->isMomentaryShield());
    RunSeconds(1);
    EXPECT_THAT(run.Only({FEVER_START, FEVER_END, PARAM_START, PARAM_END, END_UNBEATABLE_PLIMBO}),
                ElementsAre(FEVER_START, PARAM_START, FEVER_END, PARAM_END, END_UNBEATABLE_PLIMBO));
}

TEST(Shield, IsUsedUpByTheNextItemThatHasATrail) {
    CarRun run(StraightRoad(12));
    run.car().UseItem(TYPE_ITEM::shield);
    run.car().UseItem(TYPE_ITEM::shield);
    run.car().UseItem(TYPE_ITEM::coin);
    run.car().UseItem(TYPE_ITEM::fever);
    // A second shield replaces the first instead of adding to it, and neither the coin nor the
    // Fever uses it up.
    EXPECT_EQ(run.param().shield->count, 1);

    EXPECT_GT(run.car().UseItem(TYPE_ITEM::magnet), 0);
    EXPECT_EQ(run.param().shield->count, 0);
    EXPECT_EQ(run.car().gfxTrailType, TYPE_ITEM::magnet);
    EXPECT_TRUE(run.param().status->isMomentaryShield());
    EXPECT_THAT(run.Only({START_SHIELD, END_SHIELD, START_MAGNET}),
                ElementsAre(START_SHIELD, END_SHIELD, START_SHIELD, END_SHIELD, START_MAGNET));
    EXPECT_EQ(run.Count(FIELD_ITEM), 4);
}

TEST(Speed, ALossStopsAtItsFloor) {
    CarRun run(StraightRoad(12));
    MoveParam& move = *run.param().move;
    const struct {
        float before, amount, after;
    } cases[] = {{2, -0.5f, 1.5f}, {2, -1.5f, 1}, {0.8f, -0.5f, 0.8f}, {0.5f, 0.2f, 0.7f}, {2, 9, move.speedMax()}};
    for (const auto& [before, amount, after] : cases) {
        move.speed = before;
        move.IncrSpeed(amount, 1);
        EXPECT_FLOAT_EQ(move.speed, after);
    }
}

TEST(FinalScore, AddsHeartsAndGreatSignsAndPutsTheScaleIntoTheBonus) {
    CarRun run(StraightRoad(12));
    Game.scores[TYPE_SCORE::heart].score = 100;
    Game.scores[TYPE_SCORE::turnFinal].score = 50;
    run.param().energy->Reset(5);
    run.setting().energyScoreScaleIncr = 0.5f;
    run.setting().energyScoreIncr = 50;
    run.setting().finalScoreScaleIncr = 0.1f;
    const FinalGameScore score = run.param().CalcFinalScore(1000, 200, 2);
    EXPECT_EQ(score.gameScore, 1000);
    // Energy of 5 is two full hearts, each worth 100 * 1.5 + 50 = 200.
    EXPECT_EQ(score.heartScore, 400);
    // Two great signs bring 2 * 50 = 100. The scale takes a tenth of 1000 + 200 + 400 + 100, which
    // is 170, and the bonus becomes 200 + 100 + 170 = 470.
    EXPECT_EQ(score.bonusScore, 470);
}

TEST(CarSetting, AnObstaclesGroupComesBeforeItsType) {
    CarSetting setting(true);
    setting.obstacleEffectScale = {{5, -0.5f}, {501, 1}};
    setting.obstacleCrashProb = {{5, 0}, {501, 1}};
    // The entry for the first number wins and the second is only asked if there is none. Amounts
    // are added to 1: -0.5 gives 0.5, 1 gives 2, and no entry leaves 1.
    EXPECT_EQ(setting.GetObstacleEffectScale(5, 501), 0.5f);
    EXPECT_EQ(setting.GetObstacleEffectScale(6, 501), 2);
    EXPECT_EQ(setting.GetObstacleEffectScale(6, 601), 1);
    EXPECT_FALSE(setting.IsCrashableObstacle(5, 501));
    EXPECT_TRUE(setting.IsCrashableObstacle(6, 501));
}

TEST(AnimationParam, ReportsOnceAPeriodAndKeepsTheRest) {
    engine::Time::Use(std::make_unique<engine::VirtualTime>(0.2));
    RunFrames();
    AnimationParam timer;
    // No frame runs between the calls, so each adds the same 0.2 seconds: 0.2, 0.4, then 0.6. The
    // third passes 0.5, reports, and carries 0.1 over.
    const std::vector<bool> reports{timer.CheckElapsed(0.5f), timer.CheckElapsed(0.5f), timer.CheckElapsed(0.5f)};
    EXPECT_THAT(reports, ElementsAre(false, false, true));
    EXPECT_NEAR(timer.elapsed, 0.1f, 1e-5f);
}
