/*
 * Plays the scenes that the lobby's stage map runs by itself after a stage result: a new stage
 * lighting up, a present opening, a new chapter's start. ComeBack writes the globals that a result
 * leaves and changes into the lobby; the tests then wait for named moments and check the car's
 * place, the stage id and the popups. The rows of Returns also feed Impatience, which floods these
 * scenes with input. Two further tests do the like for a single act and for a drive.
 */
#include "OnTheMap.h"
#include "engine/input/Input.h"
#include "engine/render/MeshRenderer.h"
#include "lobby/stagemap/LobbyStageMgr.h"
#include "lobby/stagemap/actors/PumpkinOnStageMap.h"
#include "lobby/stagemap/map/StageMapHolderManager.h"
#include "model/records/DReward.h"
#include "model/settings/UserStorage.h"
#include "scenes/SceneChanger.h"
#include "server/balance/Basics.h"
#include "ui/PopupControl.h"

using testing::IsEmpty;
using enum PlimboEventType;

namespace {

/// What a result panel leaves for the lobby, and what must come of it.
struct Return {
    const char* name;
    // They differ in a replay: with 6 stages cleared, 4 may be the one just played.
    int cleared, played;
    std::vector<bool Globals::*> flags;
    bool hasReward;
    int endsOn;
    bool opensReady;
};

// GoogleTest finds this through the argument's namespace and prints the row's name; without it a
// failure would show raw bytes.
void PrintTo(const Return& each, std::ostream* out) {
    *out << each.name;
}

constexpr auto NewStage = &Globals::isNewAdvStageOpen, NewChapter = &Globals::isNewAdvChapterOpen;
constexpr auto Next = &Globals::isAdvNextStage, Retry = &Globals::isAdvRetry, Ready = &Globals::openStageReadyPopup;

const Return ToNewStage{"NewStage", 6, 6, {NewStage}, false, 7, false};
const Return ToPresent{"Present", 8, 8, {NewStage, Next, Ready}, true, 9, true};
const Return ToNewChapter{"NewChapter", 10, 10, {NewChapter, Next}, false, 11, true};
// Retry stays on the played stage and Next goes one further: from 4 they end on 4 and 5, though 6
// are cleared. After the last stage there is no next one, so the car stays and no panel opens.
const Return Returns[] = {
    ToNewStage,
    ToPresent,
    ToNewChapter,
    {"Retry", 6, 4, {Retry, Ready}, false, 4, true},
    {"Next", 6, 4, {Next, Ready}, false, 5, true},
    {"PresentBeforeNextChapter", 10, 10, {Next, Ready}, true, 11, true},
    {"NextAfterTheVeryLast", Balance::LAST_STAGE, Balance::LAST_STAGE, {NewStage}, false, Balance::LAST_STAGE, false},
};

/// Runs until the map is built, behind the loading overlay.
void ComeBack(Visit& visit, const Return& from) {
    G.stageId = from.played;
    // Rounds up to the chapter of ten stages: 10 gives 19 / 10 = 1, and 11 gives 20 / 10 = 2.
    G.chapterId = (from.played + 9) / 10;
    UserStorage::Game::lastPlayedStageId.Set(from.played);
    UserStorage::Game::lastPlacedStageId.Set(from.played);
    for (const auto flag : from.flags) G.*flag = true;
    if (from.hasReward) G.advClearReward = MakeChecked<DReward>(TYPE_REWARD::cube, 0, 10);
    SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
    visit.Until("part Stage");
}

Ref<Object> PresentOn(int stage) {
    return Stage(stage).FindChild("PI_StageReward");
}

float AlphaOfPresentOn(int stage) {
    return PresentOn(stage)->GetBelow<engine::MeshRenderer>()->tint().a;
}

// Sends half a tap, so that a test can hold the finger down over several frames.
void Post(engine::InputEvent::Kind kind, Vec2 position) {
    engine::Input::Post({.kind = kind, .position = position});
}

}  // namespace

TEST(Acts, ANewStageLightsUpBeforeTheCarDrivesThere) {
    Visit visit({.cleared = 6});
    ComeBack(visit, ToNewStage);
    // Holders count from 0, so index 6 is stage 7, the new one.
    const Ref<Object> burst = StageMapHolderManager::GetHolderList()[6]->FindChild("StageBase_NewOpen");
    ASSERT_TRUE(visit.WaitFor([&] { return burst->activeSelf(); }));
    RunSeconds(0.9);
    EXPECT_THAT(Car().position(), IsAt(Stage(6).position()));
    EXPECT_TRUE(PopupControl::IsBlockOpened());

    visit.Until("lobby ready");
    EXPECT_THAT(Car().position(), IsAt(Stage(7).position()));
    EXPECT_EQ(UserStorage::Game::lastPlacedStageId(), 7);
    EXPECT_TRUE(PopupControl::Empty());
    RunSeconds(1);
    EXPECT_FALSE(burst->activeSelf()) << "or it would go off again after every page";
}

TEST(Acts, OnlyTheNearestPresentShowsAndItIsFaintOverTheCar) {
    Visit visit({.cleared = 7});
    EXPECT_FALSE(PresentOn(5) || PresentOn(10));
    // With 7 cleared the car stands on stage 8, right at the nearest present; the drive to stage 7
    // frees it and must bring back the full alpha.
    EXPECT_FLOAT_EQ(AlphaOfPresentOn(8), 0.3f);
    TapAt(visit, Stage(7).position());
    visit.Until("opened gameReadyStage");
    visit.Escape();
    ASSERT_TRUE(visit.ComesToRest());
    EXPECT_FLOAT_EQ(AlphaOfPresentOn(8), 1);
}

TEST(Acts, APresentOpensAndTheNextDropsInAfterItsPanel) {
    Visit visit({.cleared = 8});
    ComeBack(visit, ToPresent);
    const Ref<Object> won = PresentOn(8), next = PresentOn(10);
    EXPECT_TRUE(won->activeSelf());
    visit.Until("opened advClearReward");
    // While the panel is open neither present shows: the one on stage 10 exists already but stays
    // inactive until the panel is closed.
    EXPECT_FALSE(won->activeSelf() || next->activeSelf());

    visit.Tap("btnClose");
    ASSERT_TRUE(visit.WaitFor([&] { return next->activeSelf(); }));
    RunFrames();
    // It starts above its place and has to reach a local offset of zero about a second later.
    EXPECT_GT(next->localPosition().y, 1.5f);
    RunSeconds(1.1);
    EXPECT_THAT(next->localPosition(), IsAt(Vec3(0)));
}

TEST(Acts, ThePumpkinBringsTheStoneToTheNewBossBeforeTheCarComes) {
    for (const bool stoneMisses : {false, true}) {
        RestartSession();
        Visit visit({.cleared = 10});
        ComeBack(visit, ToNewChapter);
        const Heard heard;
        visit.Until("closed stageWorld");
        EXPECT_FALSE(PopupControl::IsLoading());
        // The tag has to go after the new map is built and before the stone is thrown. The act
        // must then finish all the same, only without its event.
        if (stoneMisses) engine::Scene::FindWithTag("boss")->tag = "";

        Ref<PumpkinOnStageMap> pumpkin;
        ASSERT_TRUE(visit.WaitFor([&] { return bool(pumpkin = engine::Scene::FindComponent<PumpkinOnStageMap>()); }));
        EXPECT_THAT(pumpkin->object().position(), IsAt(Stage(11).position()));
        // Ends at whichever comes first, the car or the end of the block; that the block is still
        // open below shows that it was the car.
        ASSERT_TRUE(visit.WaitFor([&] { return Car().activeSelf() || !PopupControl::IsBlockOpened(); }, 5))
            << "drop, run and throw must not try the player's patience";
        EXPECT_THAT(pumpkin->object().position(), IsAt(Stage(20).position()));
        EXPECT_FALSE(pumpkin->object().activeSelf());
        EXPECT_EQ(heard.Count(COMPLETE_PLIMBO_STONE_SEND_TO_BOSS), stoneMisses ? 0 : 1);
        EXPECT_TRUE(PopupControl::IsBlockOpened());

        visit.Until("lobby ready");
        EXPECT_THAT(Car().position(), IsAt(Stage(11).position()));
        EXPECT_THAT(Visit::Complaints(), IsEmpty());
    }
}

TEST(Acts, AFingerThatWasDownBeforeCannotTakeTheCarOver) {
    using enum engine::InputEvent::Kind;
    Visit visit({.cleared = 7});
    const Vec2 elsewhere = OnScreen(Stage(7).position());
    // The finger goes down on stage 7 before the act and comes up during it. Were that release
    // taken for a tap, the car would head for 7 instead of 1.
    Post(pointerDown, elsewhere);
    RunFrames();
    int ends = 0;
    engine::Scene::FindComponent<LobbyStageMgr>()->PlayGameReadyAct(1, [&] { ++ends; });
    RunSeconds(1);
    Post(pointerUp, elsewhere);
    visit.Until("opened gameReadyStage");
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(G.stageId, 1);
}

class Impatience : public testing::TestWithParam<Return> {};
INSTANTIATE_TEST_SUITE_P(Acts, Impatience, testing::ValuesIn(Returns));

// Every frame from the map's building to the act's end has a double tap on a stage, on the globe, and Escape.
TEST_P(Impatience, BreaksNoAct) {
    using enum engine::InputEvent::Kind;
    const Return& from = GetParam();
    Visit visit({.cleared = from.cleared});
    const Vec2 globe = OnScreen(engine::Scene::FindWithTag("StageWorldBtn")->position() + engine::Up);
    ComeBack(visit, from);
    const Vec2 stage = OnScreen(StageMapHolderManager::GetHolderList().front()->position());

    const Heard heard;
    const auto pester = [&] {
        // Tested first, so that nothing is posted once the act has ended: a tap would then be a
        // fair one and could spoil the zero counts below.
        if (heard.Count(COMPLETE_LOBBY_INIT_ALL)) return true;
        for (const Vec2& point : {stage, stage, globe}) Post(pointerDown, point), Post(pointerUp, point);
        for (const auto kind : {keyDown, keyUp}) engine::Input::Post({.kind = kind, .key = engine::Key::escape});
        return false;
    };
    ASSERT_TRUE(visit.WaitFor(pester, 40));
    if (from.opensReady) {
        visit.Until("opened gameReadyStage");
        visit.Escape();
    }
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(heard.Count(COMPLETE_LOBBY_INIT_ALL), 1);
    EXPECT_EQ(heard.Count(CLICK_LOBBY_ADV_STAGE) + heard.Count(CLICK_OBJECT_BUTTON), 0);
    EXPECT_FALSE(G.advClearReward);
    EXPECT_EQ(G.stageId, from.endsOn);
    EXPECT_TRUE(Car().activeInHierarchy());
    RunSeconds(1);
    EXPECT_THAT(Car().position(), IsAt(Stage(from.endsOn).position()));
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(Acts, ImpatienceBreaksNoDrive) {
    using enum engine::InputEvent::Kind;
    Visit visit({.cleared = 7});
    const Heard heard;
    const Vec2 first = OnScreen(Stage(1).position()), second = OnScreen(Stage(2).position());
    const auto pester = [&] {
        if (heard.Count(MOVE_END_CHARACTER_ON_STAGE_MAP)) return true;
        // Stage 1 is tapped first and starts the drive; later taps, on either stage, must be
        // ignored until the car arrives, hence one move and stage id 1.
        for (const Vec2& point : {first, second}) Post(pointerDown, point), Post(pointerUp, point);
        for (const auto kind : {keyDown, keyUp}) engine::Input::Post({.kind = kind, .key = engine::Key::escape});
        return false;
    };
    ASSERT_TRUE(visit.WaitFor(pester));
    visit.Until("opened gameReadyStage");
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(heard.Count(MOVE_CHARACTER_ON_STAGE_MAP), 1);
    EXPECT_EQ(G.stageId, 1);
}
