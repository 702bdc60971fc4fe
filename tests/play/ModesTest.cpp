// The order of one run, its result, and the way from one run to the next.
#include "core/text/Format.h"
#include "engine/ui/Label.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "play/Runs.h"
#include "play/modes/GameModeTutorial.h"
#include "play/score/ScoreManager.h"
#include "play/stage/LapManager.h"
#include "scenes/SceneChanger.h"
#include "server/requests/RequestAdventureResult.h"
#include "ui/ingame/ending/PanelGameClearShow.h"
#include "ui/ingame/hud/PanelGameUiBase.h"

namespace {

bool UntilScene(StageRun& run, const std::string& name) {
    return run.Until([&] { return engine::Scene::Name() == name; }, 60);
}

TEST(TheStart, ShowsTheCardThenTheDoorBringsTheCarDuringTheCount) {
    StageRun run(Straight(), {.stage = 2}, COMPLETE_INGAME_STAGE_LOAD);
    ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gameLoadingStage));
    EXPECT_FALSE(PopupControl::IsSceneLoadingOpened() || run.car().modelTransform->activeSelf());
    // The card holds the count back for more than 1.8 s, and the next wait allows 2 s more, so the
    // count begins between 1.8 and 3.8 s after the card.
    EXPECT_FALSE(run.Until(GAME_READY, 1.8));

    ASSERT_TRUE(run.Until(GAME_READY, 2));
    EXPECT_FALSE(run.mode().ctlStageLoading);
    // The tap is what moves the run on in this loop. Taps during the count must leave no trace: no
    // jump is reported and the lap time is still 0.
    while (run.Count(GAME_START) == 0) {
        ASSERT_FALSE(run.mode().ready());
        run.Tap();
    }
    EXPECT_TRUE(run.car().modelTransform->activeSelf());
    EXPECT_EQ(run.Count(JUMP), 0);
    EXPECT_EQ(run.mode().mgrLap->time(), 0);
    EXPECT_THAT(TakeFaults(), IsEmpty());
}

TEST(TheStart, WarmsTheTemplatesUpFirstWhenThatIsAsked) {
    // The setting is made when the reply arrives, before the stage is built, so that the loading
    // already finds it.
    StageRun run(Bend(), {.onReply = [] { UserStorage::Setting::preload.Set(true); }});
    EXPECT_GT(engine::Scene::Find("_PreLoader/stage")->childCount(), 0);
    run.TapAt(Corner);
    EXPECT_TRUE(run.Until(INGAME_CLEAR));
    EXPECT_THAT(TakeFaults(), IsEmpty());
}

TEST(TheBackground, PausesARunningRunAndStopsItsTimeButNotACount) {
    StageRun run(Straight(12), {}, GAME_READY);
    // The run was handed over at `GAME_READY`, so this visit falls into the count. It must neither
    // skip the rest of the count nor leave a pause for later.
    VisitBackground(200);
    EXPECT_EQ(run.Count(GAME_START), 0);
    ASSERT_TRUE(run.Until(GAME_START));
    RunSeconds(0.5);
    EXPECT_EQ(run.Count(GAME_PAUSE), 0);

    const float time = run.mode().mgrLap->time();
    const Vec3 place = run.carPosition();
    VisitBackground(30);
    ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gamePauseStage));
    PressBack();
    ASSERT_TRUE(run.Until(GAME_READY));
    RunSeconds(0.5);
    // Compared exactly: neither the absence nor the first half second of the new count may add to
    // the time or move the car.
    EXPECT_EQ(run.mode().mgrLap->time(), time);
    EXPECT_EQ(run.carPosition(), place);
}

TEST(TheBackground, BehindAnOfferOrAClosingPauseOwesNoPauseLater) {
    StageRun run(Straight(30));
    // Shows that no pause is owed: one that came up late would keep the run from resuming within 8
    // s. The energy is filled up first, so that the death costs a heart and brings no offer.
    const auto losesAHeartAndGoesOn = [&] {
        run.car().ctlParam->energy->Reset(6);
        run.car().ProcDead(TYPE_GAMEOVER::falling);
        return run.Until(GAME_RESUME, 8);
    };
    RunFrames(2);  // the car is under way
    PressBack();
    ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gamePauseStage));
    PressBack();
    // The pause is already closing when the play goes to the background, so this absence must not
    // ask for another.
    VisitBackground();
    ASSERT_TRUE(run.Until(GAME_RESUME));
    EXPECT_TRUE(losesAHeartAndGoesOn());

    // With one unit of energy left the fall brings up the offer to go on. Removing the panel and
    // calling `ProcRollback` stands for accepting it.
    run.car().ctlParam->energy->Reset(1);
    run.car().ProcDead(TYPE_GAMEOVER::falling);
    ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gameRollbackConfirm));
    VisitBackground();
    PopupControl::GetTopPopup()->DestroyWithoutTween();
    run.car().ProcRollback(TYPE_REVIVE::watch);
    ASSERT_TRUE(run.Until(GAME_RESUME));
    EXPECT_TRUE(losesAHeartAndGoesOn());
}

TEST(TheBackground, DoesNotStopTheTimeOfTheNextScene) {
    StageRun run(Straight(12));
    SceneChanger::ChangeToTitle();
    // The visit comes right after the change is asked for, while the old run might still stop the
    // time. The title must find its clock running.
    VisitBackground(30);
    ASSERT_EQ(engine::Scene::Name(), "Title");
    RunFrames();
    EXPECT_GT(engine::Time::Delta(), 0);
}

TEST(TheResult, HasTheStarsOfItsScoreAndTheMissionOfItsRun) {
    using enum TYPE_ADVENTURE_MISSION;
    constexpr int Score = 2 * 200000 + 2000;  // two whole hearts and a coin
    struct Case {
        std::vector<int> thresholds;
        TYPE_ADVENTURE_MISSION type;
        bool isGT;
        int limit, stars;
        const char* mission;
    };
    // A score equal to a threshold earns its star, so the first case has two. Mission limits
    // include their own value as well: two hearts meet a limit of 2 but not one of 3.
    const Case cases[] = {
        {{1, Score, Score + 1}, heartRemain, true, 2, 2, "1"},
        {{Score + 1, Score + 2, Score + 3}, heartRemain, true, 3, 0, "0"},
        {{1, 2, 3}, timeTotal, false, 2, 3, "1"},  // the last second counts only when it is whole
        {{1, 2, 3}, timeTotal, false, 1, 3, "0"},
    };
    for (const Case& each : cases) {
        RestartSession();
        // Runs when the reply has arrived, because the stage's record has to exist before its
        // goals can be overwritten.
        const auto setGoals = [&] {
            DAdventureStage& stage = *G.LOBBY_ADV->stage;
            stage.starMission = each.thresholds;
            std::tie(stage.mission->type, stage.mission->isGT, stage.mission->limit) =
                std::tie(each.type, each.isGT, each.limit);
        };
        SmallMap map;
        StageRun run(map.Road(2).Coin().Road(2).Finish(), {.stage = 2, .isReplay = false, .onReply = setGoals});
        // Five units of energy leave two whole hearts, and the odd unit adds nothing to the score.
        run.mode().ctlCarParam().energy->Reset(5);
        run.DriveTo({0, 0, -4});
        // Set close to the finish, so that the run ends before 3 s and its time counts as 2.
        run.mode().mgrLap->passedTime = 2.5f;
        ASSERT_TRUE(run.Until(INGAME_CLEAR));

        const DGameResult& result = *Game.result;
        EXPECT_EQ(std::tuple(result.score(), result.coin, result.remainHeartNum), std::tuple(Score, 1, 2));
        EXPECT_EQ(result.star, each.stars);
        EXPECT_EQ(result.mission, each.mission) << result.time;
        EXPECT_EQ(result.logCount, "0,0,0,0,0,0,0");
        EXPECT_EQ((*RequestAdventureClear::response)["stage"].AsDict()["star"].AsInt(), each.stars);
        EXPECT_EQ(G.ME->finalClearedStageId, 2);
    }
}

TEST(TheResult, TearsTheStageDownOnceItsPanelHasOpened) {
    StageRun run(Straight());
    ASSERT_TRUE(run.Until(INGAME_CLEAR));
    // The opening of some other panel must not tear the stage down: the track is still there 1.82
    // s later. It goes when the result's own panel has opened.
    G.DispatchEvent(EventCreator::EndOpeningWholePopup(TYPE_POPUP::cubeShop));
    RunSeconds(1.82);
    EXPECT_TRUE(engine::Scene::Find("_Track"));
    ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gameClearStage));
    RunFrames(3);
    EXPECT_FALSE(engine::Scene::Find("_Track") || engine::Scene::Find("Pet") || run.mode().ctlCar ||
                 run.mode().ctlBaseUI);
    // Car and base UI are gone by now, and an absence must cope with that.
    VisitBackground();
    EXPECT_TRUE(UntilSceneIsLeft(run));
    EXPECT_THAT(TakeFaults(), IsEmpty());
}

TEST(TheClearShow, SaysPerfectOnlyAfterAFlawlessRunAndCountsUpABonus) {
    for (const bool isFlawless : {true, false}) {
        RestartSession();
        StageRun run(Bend());
        // The car drives along -z, so 0.35 more in z is a tap before the corner. The turn still
        // works, but the run is no longer flawless.
        run.TapAt(Corner + Vec3(0, 0, isFlawless ? 0 : 0.35f));
        ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gameClearShow));
        const auto show = PopupControl::GetTopPopup().As<PanelGameClearShow>();
        EXPECT_EQ(show->stateList[0]->activeSelf(), !isFlawless);
        EXPECT_EQ(show->stateList[1]->activeSelf(), isFlawless);

        const std::string bonus = "+" + ToText(3 * Game.ScoreOf(TYPE_SCORE::turnFinal), "N0");
        // Three signs are fired, with the first and the last marked as such, and together they
        // give three times the bonus of one. After 0.6 s the label is still counting with its
        // sound on; after 1.2 s it shows the whole sum and the sound has stopped.
        for (int sign = 1; sign <= 3; ++sign) G.DispatchEvent(EventCreator::FireSignResult(sign == 1, sign == 3));
        RunSeconds(0.6);
        EXPECT_TRUE(show->sfxScore->isPlaying());
        EXPECT_NE(show->scoreLabel->text(), bonus);
        RunSeconds(0.6);
        EXPECT_EQ(show->scoreLabel->text(), bonus);
        EXPECT_FALSE(show->sfxScore->isPlaying());
    }
}

TEST(ADamagedMap, IsNamedWithItsRecordAndLeadsBackToTheTitle) {
    const std::string sound = Bend().Text();
    // Replaces the first place where `old` occurs. `old` has to occur in the map, since `replace`
    // throws for a position that was not found.
    const auto with = [&](std::string_view old, std::string_view now) {
        return std::string(sound).replace(sound.find(old), old.size(), now);
    };
    struct Case {
        std::string text;
        int stage;
        const char* named;
    };
    // Six records or paths are spoilt in one spot: fields cut off, a number that can't be read, a
    // name that leads elsewhere or is unknown, a longer id, a bad path. Then the start is taken
    // out, and last a sound map is played as stage 10, which needs a boss. Record numbers are one
    // above the ids here, as b:5 is record 6.
    const Case cases[] = {
        {with("b:5|P_Road_01_C01|0,0,-1|0|1|", "b:5|P_Road_01_C01"), 2, "record 6 (b:5|"},
        {with("0,0,-2", "0,nought,-2"), 2, "record 7 (b:6|"},
        {with("b:5|P_Road_01_C01", "b:5|../../Scenes/Title"), 2, "record 6 (b:5|"},
        {with("b:5|P_Road_01_C01", "b:5|P_Road_Unheard"), 2, "record 6 (b:5|"},
        {with("b:5|", "b:5:99|"), 2, "record 6 (b:5:99|"},
        {with("#0,0", "#x,0"), 2, "the road path"},
        {with("m:4|P_Sign_00_StartPoint|0,0,0|0|S@", ""), 2, "start"},
        {sound, 10, "boss"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.text);
        RestartSession();
        // There is no event to wait for, because such a stage does not get as far as the count.
        StageRun run(each.text, {.stage = each.stage}, None);
        ASSERT_TRUE(UntilScene(run, "Title"));
        // Exactly one complaint is allowed, and it has to name both the consequence and the
        // damaged spot.
        EXPECT_THAT(TakeComplaints(),
                    ElementsAre(testing::AllOf(HasSubstr("back to the title"), HasSubstr(each.named))));
        EXPECT_EQ(run.Count(GAME_READY), 0);
        EXPECT_FALSE(PopupControl::IsSceneLoadingOpened());
    }
}

TEST(TheTutorialMode, EndsInTheCheerAndTheTitleHoweverItWentAndReportsNothing) {
    for (const bool turns : {true, false}) {
        RestartSession();
        // Lays a scene with `GameModeTutorial` over the adventure's, so the usual way into a stage
        // leads to the tutorial.
        PutContent("templates/Scenes/GameAdventure.yaml",
                   "{base: Game/GamePlayScene, children: {_GamePlayCore: {base: Game/GamePlayCore, components: "
                   "{GameModeTutorial: }}}}");
        StageRun run(Bend(), {.isReplay = false}, COMPLETE_INGAME_STAGE_LOAD);
        ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gameLoadingTutorial));
        EXPECT_EQ(dynamic_cast<GameModeTutorial&>(run.mode()).stage->heart, Game.heart);
        ASSERT_TRUE(run.Until(GAME_START));
        // Without the tap the car misses the corner. The run is then revived at least once before
        // it fails, and coarse steps shorten that wait.
        turns ? run.TapAt(Corner) : run.SetStep(CoarseStep);

        ASSERT_TRUE(UntilScene(run, "Title"));
        EXPECT_EQ(run.Count(INGAME_FAIL), turns ? 0 : 1);
        EXPECT_EQ(run.Count(BATTERY_REVIVE) > 0, !turns);
        EXPECT_EQ(run.Count(FIRE_SIGN_RESULT_FANFARE), 1);
        // Even a tutorial that was cleared must not count as a cleared stage.
        EXPECT_EQ(G.ME->finalClearedStageId, 0);
        EXPECT_THAT(TakeFaults(), IsEmpty());
    }
}

}  // namespace
