/*
 * Runs the in-game lessons, messages and tutorial screens, and checks when they hold the car, take
 * a tap or leave it to the game. Lessons and messages mostly come from signs on a small map, whose
 * text sets out their content; the screens come from YAML that the Screens fixture puts in place.
 * The tests wait for a popup to appear before they act on it, and then compare its state and the
 * recorded events.
 */
#include "engine/render/Camera.h"
#include "hud/OnTheRoad.h"
#include "model/G.h"
#include "scenes/camera/GameCamera.h"
#include "track/signs/tutorial/SignTutorial2.h"
#include "ui/ingame/coach/FocusMarks.h"
#include "ui/ingame/coach/InGameTutorialControl.h"
#include "ui/ingame/coach/PanelGameTutorial.h"
#include "ui/ingame/coach/PanelTutorialInGameAction.h"
#include "ui/ingame/coach/PanelTutorialInGameMessage.h"
#include "ui/ingame/coach/TutorialArrow.h"
#include "ui/ingame/coach/TutorialPosStages.h"
#include "ui/ingame/pause/PanelGamePause.h"

namespace {

constexpr char LessonSign[] = "P_Sign_30_TutoTrigger2";

bool IsCoaching() {
    return InGameTutorialControl::instance().IsOpen();
}

bool TakesATap() {
    // IsCoaching is asked first, so the panel is not reached for while no lesson is open.
    return IsCoaching() && Shown<PanelTutorialInGameAction>()->skipable;
}

TEST(Coach, ANewcomerWhoHammersTheKeyIsLedThroughTheFirstTurnsOfStageOne) {
    StageRun run("", {.isReplay = false});
    std::vector<ACTION_RESULT> turns;
    G.ED->AddEventListener<EActionEvent>(TURN, [&](const EActionEvent& turn) { turns.push_back(turn.result); });
    // A tap every 0.2 seconds, at most 100 of them or 20 seconds in all. Nobody aims them, so two
    // great turns mean that the lesson chose the moment.
    for (int taps = 0; taps < 100 && turns.size() < 2; ++taps) {
        RunSeconds(0.2);
        run.Tap();
    }
    EXPECT_THAT(turns, ElementsAre(ACTION_RESULT::great, ACTION_RESULT::great));
    EXPECT_FALSE(IsCoaching() || Game.isPaused());
}

TEST(Coach, ALessonHoldsTheCarAndGoesOnAStepATapOnceItsWaitIsOver) {
    SmallMap map;
    map.Road(4).Sign(LessonSign,
                     "AT,1,1,0,0,2,"
                     "I,0,2,COACH_Combo,0,0,0,0,1,0,2,0.5,0,0,"
                     "I,15,8,COACH_Fever,5,2,1,0,1,0.2,1,0.5,3,0,A,9,0,0,-4,0");
    StageRun run(map.Road(20).Finish(), {.stage = 2, .isReplay = false});
    ASSERT_TRUE(run.Until(IsCoaching));
    const Vec3 place = run.carPosition();
    // This tap and the Escape come before the step takes any: they must neither count as a
    // tutorial action nor open the pause.
    run.Tap();
    Strike(Key::escape);
    ASSERT_TRUE(run.Until(TakesATap));
    EXPECT_FALSE(Shown<TutorialArrow>() || Shown<PanelGamePauseBase>());
    EXPECT_EQ(run.Count(TUTORIAL_ACTION), 0);

    Click("btnPause");  // which the lesson covers
    EXPECT_EQ(run.Count(TUTORIAL_ACTION), 1) << "the second step has charged the Fever";
    ASSERT_TRUE(Shown<TutorialArrow>());
    EXPECT_EQ(run.mode().ctlCamera->target, Ref(&Shown<TutorialArrow>()->object()));
    ASSERT_TRUE(run.Until(TakesATap));
    EXPECT_EQ(run.carPosition(), place);

    // The closing tap is the Fever itself, so the run records neither a jump nor a click on the
    // tutorial.
    run.TapFever();
    EXPECT_THAT(run.Only({CLICK_TUTORIAL, JUMP, FEVER_START}), ElementsAre(FEVER_START));
    EXPECT_FALSE(IsCoaching() || Game.isPaused());
    EXPECT_EQ(run.mode().ctlCamera->target, Ref(&run.car().object()));
}

TEST(Coach, TheArrowAndTheGuideCarTakeTurnsAndMoveTheHandOnlyDuringTheirLesson) {
    SmallMap map;
    map.Road(3).Sign(LessonSign, "AT,1,1,0,0,0,I,10,8,COACH_Jump,5,2,1,1,1,0.2,2,0,0,0,A,3,0,0,-3,0");
    map.Road(2).Sign(LessonSign, "AT,1,1,0,0,0,I,10,8,COACH_Jump,5,0,0,0,1,0,2,0,0,0,A,0");
    StageRun run(map.Road(9).Finish(), {.stage = 2, .isReplay = false});
    ASSERT_TRUE(run.Until(IsCoaching));
    const TutorialArrow& arrow = *Shown<TutorialArrow>();
    const Object& tappingHand = *Shown<PanelTutorialInGameAction>()->focuses.at(0).widHandTab;
    const auto taps = [&] { return tappingHand.activeInHierarchy(); };
    // The hand taps for the arrow, then the guide car, then the arrow again. Waiting for it to
    // show and then to go makes each round look at a new tap.
    for (const bool isGuidesTurn : {false, true, false}) {
        ASSERT_TRUE(run.Until(taps, 2));
        EXPECT_EQ(arrow.guideModel->activeInHierarchy(), isGuidesTurn);
        EXPECT_EQ(arrow.arrowModel->activeInHierarchy(), !isGuidesTurn);
        ASSERT_TRUE(run.Until(std::not_fn(taps), 2));
    }
    // Escape ends the first lesson and counts as its click. The lesson of the other sign must then
    // leave the same hand hidden for 2 seconds.
    Strike(Key::escape);
    EXPECT_EQ(run.Count(CLICK_TUTORIAL), 1);
    ASSERT_TRUE(run.Until(IsCoaching));
    EXPECT_FALSE(run.Until(taps, 2));
    EXPECT_THAT(TakeComplaints(), ElementsAre());
}

TEST(Coach, ASignThatNeverAnnouncedItselfTeachesAndOneWithoutStepsDoesNotHoldTheCar) {
    StageRun run = OnAStraight();
    const Ref<SignTutorial2> sign = Object::CreateTemplate("Sign")->Add<SignTutorial2>();
    sign->Init({"AT", "1", "1", "0", "0", "0"});
    // Paused beforehand, as in a lesson: opening a sign without steps must lift the pause and show
    // nothing.
    Game.SetPaused(true);
    InGameTutorialControl::instance().OpenActionPopup(sign);
    EXPECT_FALSE(IsCoaching() || Game.isPaused());

    // The step is now written straight into the sign, not read from its text. The arrow must still
    // appear and the step take a tap.
    sign->arrowType = TYPE_TUTORIAL_ARROW::turnCW;
    sign->infos = {{.focusPos = TYPE_GAME_TUTORIAL_POS::topLeft,  // which has no hand
                    .animName = TYPE_TUTORIAL_ARROW_ANIM::Action2,
                    .useArrowAnim = true,
                    .animSpeed = 1}};
    InGameTutorialControl::instance().OpenActionPopup(sign);
    RunSeconds(1.5);
    EXPECT_TRUE(Shown<TutorialArrow>() && TakesATap());
}

TEST(Coach, AMessageNeverCostsATapOrThePause) {
    SmallMap map;
    map.Road(2).Sign("P_Sign_30_TutoTriggerMsg", "MT,1,8,COACH_Combo,0.6");
    map.Road(1).Sign("P_Sign_30_TutoTriggerMsg", "MT,1,8,COACH_Flag,0.6");
    map.Road(5).Sign("P_Sign_30_TutoTriggerMsg", "MT,1,8,COACH_Middle,3");
    StageRun run(map.Road(20).Finish(), {.stage = 2, .isReplay = false});
    const auto isBlocked = [] { return PopupControl::IsBlockOpened(); };
    const auto isUp = [] { return bool(Shown<PanelTutorialInGameMessage>()); };
    ASSERT_TRUE(run.Until(isUp));
    // Ends at the first block screen or when the message goes, whichever is sooner, so the check
    // after it tells whether the message ever brought a block.
    ASSERT_TRUE(run.Until([&] { return isBlocked() || !isUp(); }));
    EXPECT_FALSE(isBlocked());

    Opened<PanelTutorialInGameMessage>(run);
    run.Tap();
    EXPECT_EQ(run.Count(JUMP), 1);
    Strike(Key::escape);
    Opened<PanelGamePauseBase>(run);
    // The message has to run out during the pause, and its going must leave the pause for the next
    // Escape to end.
    ASSERT_TRUE(run.Until(std::not_fn(isUp)));
    Strike(Key::escape);
    EXPECT_TRUE(run.Until(GAME_RESUME));
}

class Screens : public testing::Test {
protected:
    // Tutorial 77 is read from the file numbered 0077, so the content has to be put there before
    // it is opened.
    PanelGameTutorial& Open(const std::string& yaml) {
        PutContent("templates/Scene/Panels/Tutorial/PanelTutoIngameMsg_0077.yaml", yaml);
        InGameTutorialControl::instance().OpenTutorial(77);
        return Opened<PanelGameTutorial>(run_);
    }

    StageRun run_{Straight(), {.stage = 4}};
};

TEST_F(Screens, AStepGoesOnBehindABlockScreenAndTheLastOneEndsOnce) {
    PanelGameTutorial& panel = Open("{components: {PanelGameTutorial: {screenList: [A, B]}}, children: {A: , B: }}");
    int ends = 0;
    panel.SetEndCallback([&] { ++ends; });
    Game.SetPaused(true);
    panel.object().Send("S_Flow05_CheckBooster01");
    // This tap falls between two steps and must be swallowed: the jump total of 1 at the end
    // leaves no room for it.
    run_.Tap();
    EXPECT_TRUE(panel.screenList[0]->activeSelf() && !panel.screenList[1]->activeSelf());
    RunSeconds(0.4);
    EXPECT_TRUE(panel.screenList[1]->activeSelf() && panel.IsLastStep());

    panel.object().Send("S_Flow04_SelectPlimbo");
    EXPECT_THAT(
        run_.Only({CLICK_GAME_READY_BTN_BOOSTER_1, CLOSE_TUTORIAL_POPUP, CLICK_INVEN_TUTORIAL_BTN_SELECT_PLIMBO}),
        ElementsAre(CLICK_GAME_READY_BTN_BOOSTER_1, CLOSE_TUTORIAL_POPUP, CLICK_INVEN_TUTORIAL_BTN_SELECT_PLIMBO));
    // Clearing the panel after its last step must not run the callback a second time.
    panel.Clear();
    RunSeconds(0.5);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(Shown<PanelGameTutorial>() || Game.isPaused());
    run_.Tap();
    EXPECT_EQ(run_.Count(JUMP), 1) << "no block screen is left";
}

TEST_F(Screens, MarksKeepToThePointsOfTheStageAndOneTooManyIsLeftAlone) {
    Object& panel = Open(R"(
components: {PanelGameTutorial: }
children:
  First: {position: [0, 0, 9], components: {TutorialFocus: {focusMark: .}}}
  Extra: {position: [1, 2, 3], components: {TutorialFocus: {focusMark: .}}})")
                        .object();
    Game.SetPaused(true);
    RunSeconds(0.5);
    // A point of the world seen by the main camera and the mark seen by the interface's camera
    // must meet on the screen within one pixel.
    const Vec2 point = engine::Camera::Main()->WorldToScreen({7, 0, 4.667f});
    EXPECT_LT(
        glm::distance(Vec2(FocusMarks::GetUICamera()->WorldToScreen(panel.FindChild("First")->position())), point), 1);
    // The mark started at depth 9 and is laid flat, while the extra one gets no point and keeps
    // its place.
    EXPECT_EQ(panel.FindChild("First")->localPosition().z, 0);
    EXPECT_EQ(panel.FindChild("Extra")->localPosition(), Vec3(1, 2, 3));
}

TEST_F(Screens, ALobbyMarkFollowsItsTargetWhileItsScreenShows) {
    Object& button = *Hud().object().FindBelow("btnPause");
    // The tag makes the pause button the target that the mark goes to.
    button.tag = "nav_home";
    Object& panel = Open(R"(
components: {PanelGameTutorial: , TutorialPosStage_0005: {targetRootList: [Screen], targetList: [Mark]}}
children: {Screen: {children: {Mark: }}})")
                        .object();
    const auto distance = [&] { return glm::length(Vec2(panel.FindBelow("Mark")->position() - button.position())); };
    RunSeconds(0.2);
    EXPECT_LT(distance(), 1e-3);
    panel.FindChild("Screen")->SetActive(false);
    // The button moves while the screen is hidden; a mark that still followed would again lie
    // within 0.001 of it.
    button.SetLocalPosition({-300, -300, 0});
    RunSeconds(0.2);
    EXPECT_GT(distance(), 0.1);
}

}  // namespace
