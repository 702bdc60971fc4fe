// Every run of an ordinary stage ends, once, and in order: whatever the player does or leaves undone.
#include "model/events/EventWatch.h"
#include "play/Runs.h"
#include "ui/ingame/hud/PanelGameUiBase.h"

#include <random>

namespace {

using Events = std::vector<PlimboEventType>;

/// The run's stations, until its scene has gone.
Events StationsOf(StageRun& run) {
    // The list is read only once the scene has gone, so that a second end which came late would be
    // in it as well.
    EXPECT_TRUE(UntilSceneIsLeft(run));
    EXPECT_THAT(TakeFaults(), IsEmpty());
    return run.Only({COMPLETE_INGAME_STAGE_LOAD, GAME_READY, GAME_START, GAME_PAUSE, GAME_RESUME, BATTERY_REVIVE,
                     REVIVE, LAP_END, GAME_END, GAME_OVER, CLICK_EXIT_INGAME, INGAME_CLEAR, INGAME_FAIL,
                     FIRE_SIGN_RESULT_FANFARE});
}

// Puts the three events that open each run before the given parts, which follow in their order:
// two lost hearts and a death make 3 + 3 + 3 + 2 = 11 events.
Events AfterTheStart(std::initializer_list<Events> parts) {
    Events all{COMPLETE_INGAME_STAGE_LOAD, GAME_READY, GAME_START};
    for (const Events& part : parts) all.insert(all.end(), part.begin(), part.end());
    return all;
}

const Events Clear{LAP_END, GAME_END, INGAME_CLEAR, FIRE_SIGN_RESULT_FANFARE};
// A lost heart leads through a new ready count to a resume; GAME_START does not come a second
// time.
const Events LostHeart{BATTERY_REVIVE, GAME_READY, GAME_RESUME};
const Events Death{GAME_OVER, INGAME_FAIL};

// For runs whose middle cannot be foretold. It checks that there was one start and one end, and
// compares only the tail of the list: the last four events after a clear, the last two after a
// failure.
void ExpectOneEnd(StageRun& run) {
    ASSERT_TRUE(LetItEnd(run));
    const Events stations = StationsOf(run);
    EXPECT_EQ(run.Count(INGAME_CLEAR) + run.Count(INGAME_FAIL), 1);
    EXPECT_EQ(run.Count(GAME_START), 1);
    const Events& end = run.Count(INGAME_CLEAR) ? Clear : Death;
    EXPECT_EQ(Events(stations.end() - std::ssize(end), stations.end()), end);
}

TEST(ARunEnds, InAClearAtTheEndSign) {
    StageRun run(Bend());
    // The tap at the corner makes the turn; without it the car drives on over the edge.
    run.TapAt(Corner);
    EXPECT_EQ(StationsOf(run), AfterTheStart({Clear}));
}

TEST(ARunEnds, WithoutAnyTapOnceTheHeartsAndTheOfferHaveRunOut) {
    StageRun run(Bend());
    run.SetStep(CoarseStep);
    // Nobody answers the offer of a revive here, so it has to close by itself within the 60
    // seconds.
    ASSERT_TRUE(run.Until(INGAME_FAIL, 60));
    EXPECT_EQ(StationsOf(run), AfterTheStart({LostHeart, LostHeart, Death}));
}

TEST(ARunEnds, ASecondAndAHalfAfterTheReviveIsLeft) {
    StageRun run(Bend());
    // With 2 left, the first fall already leads to the offer of a revive, and no lost heart
    // appears among the stations.
    run.mode().ctlCarParam().energy->Reset(2);
    ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gameRollbackConfirm));
    PressBack();
    // One press is enough to leave the offer. The second must not bring another game over.
    PressBack();
    ASSERT_EQ(run.Count(GAME_OVER), 1);
    // The two waits enclose the delay: no failure after 1.4 seconds, but one by 1.6.
    EXPECT_FALSE(run.Until(INGAME_FAIL, 1.4));
    EXPECT_TRUE(run.Until(INGAME_FAIL, 0.2));
    EXPECT_EQ(StationsOf(run), AfterTheStart({Death}));
}

TEST(ARunEnds, InAClearAfterTheReviveIsTaken) {
    StageRun run(Bend(), {.boost = "100"});  // which brings the items, a revive among them
    run.mode().ctlCarParam().energy->Reset(2);
    ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gameRollbackConfirm));
    PopupControl::GetTopPopup()->object().Send("OnClick_Play");
    ASSERT_TRUE(run.Until(GAME_RESUME));
    // The revived car has the corner still before it and needs the same tap to finish.
    run.TapAt(Corner);
    ASSERT_TRUE(run.Until(INGAME_CLEAR));
    EXPECT_EQ(Game.result->reviveWatch, "Y");
    // A revive that is taken stands in the place of the game over, so the list holds no GAME_OVER.
    EXPECT_EQ(StationsOf(run), AfterTheStart({{REVIVE, GAME_READY, GAME_RESUME}, Clear}));
}

TEST(ARunEnds, InAFailureWhenThePlayerQuitsFromThePause) {
    // Long enough that the car is still on the road when the pause comes.
    StageRun run(Straight(12));
    RunSeconds(0.5);
    PressBack();
    // No leads back to the pause, where the second round begins, and Yes ends the run.
    for (const char* answer : {"btnNo", "btnYes"}) {
        ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gamePauseStage));
        EXPECT_FALSE(HasEnded(run));
        ClickOnTop("btnExit");
        ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gameExitConfirm));
        ClickOnTop(answer);
        // The answer is clicked twice on purpose: the stations below must still hold a single exit
        // and a single failure.
        ClickOnTop(answer);
    }
    EXPECT_EQ(StationsOf(run), AfterTheStart({{GAME_PAUSE, CLICK_EXIT_INGAME, INGAME_FAIL}}));
    EXPECT_EQ(engine::Scene::Name(), "Lobby");
}

TEST(ARunEnds, InAFailureWhenTheFinishIsReachedWithNoEnergy) {
    StageRun run(Straight());
    // A car without energy stands still, so the last of it has to go in the very frame of the finish.
    EventWatch::Get().onEvent.Add([&](const EventBase& event) {
        // This happens while LAP_END is being told, before the run is judged. GAME_END still
        // follows, but the judgement is then a failure.
        if (event.type == LAP_END) run.mode().ctlCarParam().energy->Reset(0);
    });
    EXPECT_EQ(StationsOf(run), AfterTheStart({{LAP_END, GAME_END, INGAME_FAIL}}));
}

TEST(ARunEnds, AtOnceWhenTheCarRollsOutWithNoEnergy) {
    StageRun run(Straight(12));
    RunSeconds(0.3);
    run.mode().ctlCarParam().energy->Reset(0);
    ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gameRollbackConfirm));
    PressBack();
    // The failure is there right after the press, without the second and a half that follows a
    // fall.
    EXPECT_EQ(run.Count(INGAME_FAIL), 1);
    EXPECT_EQ(StationsOf(run), AfterTheStart({Death}));
}

TEST(ARunEnds, OnlyOnceWhateverComesAfterItsEnd) {
    StageRun run(Straight());
    ASSERT_TRUE(run.Until(INGAME_CLEAR));
    // Three late events that could each end or restart a run are sent by hand after the clear; the
    // list must still hold that one clear and no failure.
    G.DispatchEvent(EventCreator::GameEndEvent(Vec3(0), false));
    G.DispatchEvent(EventCreator::GameOverEvent(Vec3(0), TYPE_GAMEOVER::falling));
    G.DispatchEvent(EventCreator::ClickRetryInPausePanel());
    ASSERT_TRUE(UntilSceneIsLeft(run));
    EXPECT_THAT(run.Only({INGAME_CLEAR, INGAME_FAIL}), ElementsAre(INGAME_CLEAR));
}

// From the loading panel to the end of the scene, both for a run that is cleared and for one that loses all its hearts.
TEST(ARunEnds, WhenItIsPausedOrLeftInEveryFrame) {
    for (const bool isPause : {true, false}) {
        for (const bool falls : {false, true}) {
            SCOPED_TRACE(fmt::format("pause {}, falls {}", isPause, falls));
            RestartSession();
            SmallMap cliff;
            // Nobody jumps, so the gap of 9 takes a heart each time. The run is handed over as
            // soon as the stage is loaded, which lets the interruptions begin before the start.
            StageRun run(falls ? cliff.Road(1).Gap(9).Road(1).Finish() : Straight(2), {}, COMPLETE_INGAME_STAGE_LOAD);
            const Ref<GameModeBase> mode = &run.mode();
            mode->ctlCarParam().energy->Reset(4);
            run.SetStep(CoarseStep);

            // A resume count that is interrupted begins again, so it is left alone once it has been.
            bool isLeftAlone = false;
            // Serves as the condition that the run is driven by: it is asked again and again,
            // interrupts the game as a side effect, and returns true only when the result is
            // reached.
            const auto interrupt = [&] {
                if (!mode->ctlBaseUI) return true;  // the result has taken its place
                if (IsUp(TYPE_POPUP::gamePauseStage)) PressBack(), isLeftAlone = true;
                // Holds only while the resume count is going on. Once the game is running again
                // the mark falls, and the next interruption may come.
                isLeftAlone &= Game.isPaused() && Game.isReady();
                if (isLeftAlone || mode->ctlBaseUI->isOpenedPausePanel()) return false;
                // One frame has to pass between two interruptions, or the run would never get any
                // further.
                RunFrames();
                isPause ? PressBack() : VisitBackground();
                return false;
            };
            ASSERT_TRUE(run.Until(interrupt, 600));
            EXPECT_THAT(run.Only({INGAME_CLEAR, INGAME_FAIL}), ElementsAre(falls ? INGAME_FAIL : INGAME_CLEAR));
            // Guards the test itself: without a number of real pauses the single end would prove
            // little.
            EXPECT_GT(run.Count(GAME_PAUSE), 5);
            EXPECT_THAT(TakeFaults(), IsEmpty());
        }
    }
}

TEST(ARunEnds, WhenItIsLeftInTheVeryFrameOfItsStart) {
    StageRun run(Straight());
    // The run is handed over inside the frame of the start, before the mode has marked itself as
    // started. A visit to the background must lead to the pause even then.
    ASSERT_FALSE(run.mode().isStarted);
    VisitBackground();
    ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gamePauseStage));
    ExpectOneEnd(run);
}

TEST(ARunEnds, AfterRandomTapsPausesAndAbsences) {
    // The seed decides every draw, so a failure can be repeated from the number in its trace.
    for (int seed = 0; seed < 6; ++seed) {
        SCOPED_TRACE(seed);
        RestartSession();
        // The small map in turn with the coach's first lesson, its double jump and the boss.
        const int stage = std::array{2, 1, 2, 7, 2, 10}[seed % 6];
        // Seeds 0, 2 and 4 drive the small map; 1, 3 and 5 give no map text and play stages 1, 7
        // and 10.
        StageRun run(stage == 2 ? Bend().Text() : "", {.stage = stage, .boost = "100", .isReplay = false},
                     COMPLETE_INGAME_STAGE_LOAD);
        run.SetStep(CoarseStep);
        std::mt19937 chance(seed);
        // At most 700 steps of 0.05 seconds, some 35 seconds of play. A run that is not over by
        // then is brought to its end by ExpectOneEnd.
        for (int frame = 0; frame < 700 && !HasEnded(run); ++frame) {
            const unsigned draw = chance() % 100;
            if (draw < 2) VisitBackground(chance() % 4);
            if (draw == 2 && IsUp(TYPE_POPUP::gameRollbackConfirm)) {
                PopupControl::GetTopPopup()->object().Send("OnClick_Play");
            }
            // Of a hundred draws 7 press back, 3 tap the fever, 20 tap and 70 only let a frame
            // pass. Draws 0 to 2 may have acted above already and press back as well.
            draw < 7 ? PressBack() : draw < 10 ? run.TapFever() : draw < 30 ? run.Tap() : RunFrames();
        }
        ExpectOneEnd(run);
    }
}

}  // namespace
