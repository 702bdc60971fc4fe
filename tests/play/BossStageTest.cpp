// A boss stage from the boss's entrance to the cheer, and the ways in which it fails.
#include "play/Runs.h"
#include "play/modes/GameModeStage10.h"
#include "play/stage/LapManager.h"
#include "track/build/TrackManager.h"
#include "track/obstacles/Obstacle.h"
#include "track/obstacles/boss/BossControl.h"

namespace {

// What a won boss stage reports, in this order and each once. Tests compare whole lists, so a
// repeated or additional watched event fails them too.
const std::vector<PlimboEventType> Finale{
    START_FINISH_ATTACK_TO_BOSS, CRASH_FINISH_ATTACK_TO_BOSS, GAME_END, INGAME_CLEAR,
    END_BOSS_CLEAR_ACT,          FIRE_SIGN_RESULT_FANFARE};

// Lets the run go on until its scene is left and gives the watched events of the whole run,
// including those from before the call. `INGAME_FAIL` is watched as well, or a failure beside the
// finale would go unseen. The checks are `EXPECT_` because `ASSERT_` can't stand in a function
// that returns a value.
std::vector<PlimboEventType> EndOf(StageRun& run) {
    EXPECT_TRUE(UntilSceneIsLeft(run));
    EXPECT_THAT(TakeFaults(), IsEmpty());
    std::vector<PlimboEventType> watched = Finale;
    watched.push_back(INGAME_FAIL);
    return run.Only(watched);
}

// The boss's tail names the thing put last, so the target of the rams has to be put right before
// this call.
SmallMap& AddBoss(SmallMap& map) {
    return map.Put({.code = 'i', .name = "PO_Boss_Big_C01", .tail = map.lastUid(), .offset = {-4, 0, 0}});
}

Vec3 Ram(int number) {
    return {0, 0, -3 * number};
}

/// Three rams in a row, and then the road ends.
SmallMap Rams() {
    // There is no `Finish()`, so a clear has to come from the boss.
    SmallMap map;
    for (int ram = 0; ram < 3; ++ram) map.Road(3).Sign("P_Sign_14_Attack2", "AS,");
    map.Road(3).Put({.code = 'm', .name = "P_Sign_14_Attack2Target", .tail = "-", .offset = {-8, 0, 0}});
    return AddBoss(map);
}

void RamUntilTheLastFlies(StageRun& run) {
    for (int ram = 1; ram <= 3; ++ram) {
        run.TapAt(Ram(ram));
        // The car must have come back from one ram before it can tap for the next. After the third
        // there is no waiting, so callers take over while the last ram is still in flight.
        ASSERT_TRUE(ram == 3 || run.Until([&] { return !run.mode().ctlCarParam().teleport->active; }));
    }
    ASSERT_EQ(run.Count(START_FINISH_ATTACK_TO_BOSS), 1);
}

TEST(ABossStage, CountsDownAfterTheEntranceAndIsTimedToTheLastRam) {
    // The run is handed over as soon as the stage is loaded, early enough to see the boss still
    // hidden and then entering.
    StageRun run(Rams(), {.stage = 10, .isReplay = false}, COMPLETE_INGAME_STAGE_LOAD);
    BossControl& boss = *run.mode().mgrTrack->boss();
    EXPECT_FALSE(boss.object().activeSelf());
    ASSERT_TRUE(run.Until([&] { return boss.object().activeSelf(); }));
    VisitBackground();
    ASSERT_TRUE(run.Until(GAME_READY));
    EXPECT_TRUE(boss.isEntered);
    ASSERT_TRUE(run.Until(GAME_START));

    RamUntilTheLastFlies(run);
    // Read at the start of the last flight. The result must be this time in whole seconds, so
    // neither the flight nor the finale may add to it: 7.9 would give 7.
    const float time = run.mode().mgrLap->time();
    ASSERT_TRUE(run.Until(INGAME_CLEAR));
    EXPECT_EQ(Game.result->time, std::floor(time));
    EXPECT_EQ(EndOf(run), Finale);
    // The visit to the background during the entrance must not have left a pause behind.
    EXPECT_EQ(run.Count(GAME_PAUSE), 0);
}

TEST(ABossStage, PlaysItsFinaleThroughPausesAndAbsencesInEveryFrame) {
    for (const bool isPause : {true, false}) {
        RestartSession();
        StageRun run(Rams(), {.stage = 10, .isReplay = isPause});
        RamUntilTheLastFlies(run);
        run.SetStep(CoarseStep);
        // Serves as the condition of `Until`, so a new interruption comes each time it is asked. A
        // pause that took effect is closed again and resumed before going on, or the run would
        // stand still. Once the finale takes no more pauses, the key press alone remains.
        const auto interrupt = [&] {
            isPause ? PressBack() : VisitBackground();
            if (isPause && run.Count(GAME_PAUSE) > run.Count(GAME_RESUME)) {
                EXPECT_TRUE(UntilUp(run, TYPE_POPUP::gamePauseStage));
                PressBack();
                EXPECT_TRUE(run.Until(GAME_RESUME));
            }
            return run.Count(FIRE_SIGN_RESULT_FANFARE) > 0;
        };
        // The pauses and their counts take up time of their own, hence the long limit.
        ASSERT_TRUE(run.Until(interrupt, 300));
        VisitBackground();
        // Visits to the background alone must bring no pause during the finale.
        EXPECT_EQ(run.Count(GAME_PAUSE) > 0, isPause);
        EXPECT_EQ(EndOf(run), Finale);
    }
}

TEST(ABossStage, LeavesNoBlockScreenWhenAnAbsenceCutsACountDuringTheLastRam) {
    StageRun run(Rams(), {.stage = 10});
    RamUntilTheLastFlies(run);
    run.SetStep(CoarseStep);
    PressBack();
    ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gamePauseStage));
    PressBack();
    ASSERT_TRUE(run.Until(GAME_READY));
    // This visit falls into the count after the pause, while the last ram is still under way. The
    // clear show must come up all the same.
    VisitBackground();
    ASSERT_TRUE(run.Until(FIRE_SIGN_RESULT_FANFARE));
    EXPECT_TRUE(run.Until([] { return IsUp(TYPE_POPUP::gameClearShow); }, 2));
}

// A missile's hit is reported a frame after it was made, and so after that frame's pause key or death.
TEST(ABossStage, IsClearedByAHitThatLandsWhileThePlayStandsStill) {
    for (const auto& [isPause, isReplay] : {std::pair{true, true}, {true, false}, {false, false}}) {
        SCOPED_TRACE(fmt::format("pause {}, replay {}", isPause, isReplay));
        RestartSession();
        StageRun run(Rams(), {.stage = 10, .isReplay = isReplay});
        run.SetStep(CoarseStep);
        RunSeconds(0.2);
        isPause ? PressBack() : run.car().ProcDead(TYPE_GAMEOVER::instanceDeath);
        Obstacle& boss = *run.mode().mgrTrack->boss()->obstacle;
        // Taking the health away and calling `onShot()` stands for a missile's hit, right after
        // the pause key or the death of the line before.
        boss.health = 0;
        boss.onShot();
        ASSERT_TRUE(LetItEnd(run));
        // The events may come in another order here, but each must come once, and a failure must
        // not be among them.
        EXPECT_THAT(EndOf(run), testing::UnorderedElementsAreArray(Finale));
    }
}

TEST(ABossStage, FailsWithoutACheerWhenTheLastRamLandsWithNoEnergy) {
    StageRun run(Rams(), {.stage = 10});
    RamUntilTheLastFlies(run);
    // The energy goes while the last ram is in flight. The boss is still hit, but `INGAME_FAIL`
    // takes the place of `INGAME_CLEAR` and the fanfare is missing.
    run.mode().ctlCarParam().energy->Reset(0);
    EXPECT_THAT(EndOf(run), ElementsAre(START_FINISH_ATTACK_TO_BOSS, CRASH_FINISH_ATTACK_TO_BOSS, GAME_END, INGAME_FAIL,
                                        END_BOSS_CLEAR_ACT));
}

TEST(ABossStage, FailsWithoutAnyTapOrWhenThePlayerQuits) {
    for (const bool quits : {false, true}) {
        RestartSession();
        StageRun run(Rams(), {.stage = 10});
        run.SetStep(CoarseStep);
        if (quits) {
            PressBack();
            ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gamePauseStage));
            ClickOnTop("btnExit");
            ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gameExitConfirm));
            ClickOnTop("btnYes");
        }
        // Without taps the run has to fail by itself within 60 s; after quitting it ends by the
        // buttons above. Neither way may start any part of the finale.
        ASSERT_TRUE(run.Until([&] { return HasEnded(run); }, 60));
        EXPECT_THAT(EndOf(run), ElementsAre(INGAME_FAIL));
    }
}

TEST(ABossStage, GoesOnWhenTheCarCrossesThePlaceOfItsStart) {
    SmallMap ring;
    std::vector<Vec3> corners;
    // The corners are (0, -4), (-3, -4), (-3, 3) and (0, 3) in x and z. The gap of five then leads
    // from z = 3 over the start at 0 to the sign at -2, which is where the later tap goes.
    for (int side : {4, 3, 7, 3}) corners.push_back(ring.Road(side).Right().here());
    ring.Gap(5).Sign("P_Sign_14_Attack2", "AS,");
    ring.Put({.code = 'm', .name = "P_Sign_14_Attack2Target", .tail = "-", .offset = {-8, 0, 0}});
    StageRun run(AddBoss(ring), {.stage = 10});
    for (const Vec3& corner : corners) run.TapAt(corner);
    ASSERT_TRUE(run.Until(LAP_END));
    // Crossing the start ends a lap, but it must not end a boss stage.
    EXPECT_FALSE(HasEnded(run));

    run.TapAt({0, 0, -2});
    EXPECT_TRUE(run.Until([&] { return run.mode().mgrTrack->boss()->hp() < 1; })) << "the button still works";
    // This track has a single ram, so the rest of the damage is dealt by a direct call.
    run.mode().mgrTrack->boss()->OnCrash(run.car(), 2);
    EXPECT_TRUE(run.Until(INGAME_CLEAR));
}

}  // namespace
