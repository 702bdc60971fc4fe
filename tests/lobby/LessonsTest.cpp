// The coach in the lobby: by its holes alone, a new player gets from one stage into the next.
#include "ComingBack.h"
#include "engine/ui/Touches.h"
#include "flow/tutorial/TG.h"
#include "lobby/buttons/ObjectButton.h"
#include "model/DRequestParam.h"
#include "model/records/DUserMe.h"
#include "server/GSApi.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"
#include "ui/ingame/coach/PanelGameTutorial.h"

namespace {

/// The hole lies over that object, and the lesson takes the tap that was meant for it.
void TapThroughTheHole(Visit& visit, const std::string& target) {
    RunSeconds(1);
    const auto hole = engine::Touches::Locate("btnStep");
    ASSERT_TRUE(hole) << target;
    if (const auto meant = engine::Touches::Locate(target)) {
        EXPECT_LT(glm::distance(*hole, *meant), 20) << target;
    }
    visit.Tap("btnStep");
}

struct Lesson : testing::TestWithParam<int> {};

TEST_P(Lesson, LeadsFromTheMapIntoTheNextStage) {
    const int cleared = GetParam();
    Visit visit({.cleared = cleared});
    UserStorage::Game::tutorial.Set({});
    ComeBackFrom(cleared, {&G.isNewAdvStageOpen, &G.isAdvNextStage, &G.openStageReadyPopup});
    visit.Until("opened lobbyTutorial");
    TapThroughTheHole(visit, "");
    visit.Until("opened gameReadyStage");
    TapThroughTheHole(visit, "btnStart");
    visit.Until("go");
    EXPECT_EQ(G.stageId, cleared + 1);
    EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
}
INSTANTIATE_TEST_SUITE_P(FirstStages, Lesson, testing::Values(1, 2));

TEST(Lessons, AfterStageThreeTheyLeadHomeToTheMachine) {
    Visit visit({.cleared = 3, .isCoached = true});
    TapThroughTheHole(visit, "SceneNav/BtnHome");
    visit.Until("part Home");
    RunSeconds(1);
    const Ref<ObjectButton> inTheHole = ObjectButton::At(*engine::Camera::Main(), *engine::Touches::Locate("btnStep"));
    ASSERT_TRUE(inTheHole);
    EXPECT_EQ(inTheHole->object().name, "P_a00_Btn_Gatcha");
}

TEST(Lessons, ANewIslandIsShownOnceAndThenThePlayerIsFree) {
    Visit visit({.cleared = 25, .isCoached = true});
    for (const auto next : {TG::TUTO_FLOW::guideCrazyReadyStart, TG::TUTO_FLOW::guideRaceModeSelect})
        TG::SetTutorialFlag_Flow(int(next));
    const auto lessonIsOpen = [] { return bool(engine::Scene::FindComponent<PanelGameTutorial>()); };
    for (const std::string part : {"Race", "Crazy"}) {
        TapThroughTheHole(visit, "SceneNav/Btn" + part);
        visit.Until("part " + part);
        for (RunSeconds(1); lessonIsOpen(); RunSeconds(1)) visit.Take("key space");
        if (!PopupControl::Empty()) visit.Escape();  // each ends in a panel of its game
        ASSERT_TRUE(visit.ComesToRest());
        visit.Tap("SceneNav/BtnStage");
        visit.Until("part Stage");
        ComeBackFrom(25, {});
        visit.Until("lobby ready");
    }
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
}

TEST(Lessons, ThePresentOfStageFourIsTheBoosterThatTheNextLessonPacks) {
    Visit visit({.cleared = 3});
    DRequestParam run;
    run.Add("stage", 4);
    run.Add("boost", "000");
    run.Add("score", 1);
    run.Add("time", "30.000");
    run.Add("star", 1);
    GSApi::impl().StartAdventureMode(false, run, {}, {});
    GSApi::impl().ReportAdventureModeResult(true, run, {}, {});
    UserStorage::Game::tutorial.Set({});
    ComeBackFrom(4, {&G.isNewAdvStageOpen, &G.isAdvNextStage});
    visit.Until("opened gameReadyStage");
    TapThroughTheHole(visit, "Booster1");
    TapThroughTheHole(visit, "btnStart");
    visit.Until("go");
    EXPECT_EQ(G.stageId, 5);
    EXPECT_EQ(G.ME->GetItemCount(TYPE_REWARD::booster1), 2);
}

TEST(Lessons, TheReadyPanelOfANewChapterWaitsForItsLesson) {
    Visit visit({.cleared = 10});
    UserStorage::Game::tutorial.Set({});
    ComeBackFrom(10, {&G.isNewAdvChapterOpen, &G.isAdvNextStage});
    visit.Until("opened lobbyTutorial", 40);
    RunSeconds(2);
    EXPECT_FALSE(visit.Heard("opened gameReadyStage"));
    visit.Take("key space");
    visit.Until("opened gameReadyStage");
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
}

}  // namespace
