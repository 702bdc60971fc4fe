#include "OnTheIsland.h"
#include "engine/input/Input.h"
#include "model/events/EventCreator.h"
#include "panels/modes/world/crazy/CrazyWorldList.h"
#include "panels/modes/world/crazy/PanelCrazyWorld.h"
#include "ui/PopupControl.h"

using testing::IsEmpty;
using enum PlimboEventType;

namespace {

float HeightOf(int stone) {
    return CrazyMapHolderManager::GetHolderList().at(stone - 1)->position().y;
}

TEST(Acts, TheCarHopsOnFromTheStageBeforeAndTheReadyPanelFollows) {
    Visit visit(CrazyPlayer);
    Shortcut::ReturnFromCrazyClear(1, 2, true);
    const Heard heard;
    visit.Until("part Crazy");
    RunFrames();
    EXPECT_THAT(Car().position(), IsAt(Spot(2)));
    ASSERT_TRUE(visit.WaitFor([&] { return heard.Count(MOVE_END_CHARACTER_ON_CRAZY_MAP); }));
    EXPECT_THAT(Car().position(), IsAt(Spot(3)));
    visit.Until("opened gameReadyCrazy");
    EXPECT_TRUE(ComesToRest(visit));
    EXPECT_EQ(heard.Count(MOVE_END_CHARACTER_ON_CRAZY_MAP), 1);
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(Acts, AfterAFailureTheStonesComeUpAgainWithTheChapterStartedOver) {
    Visit visit(CrazyPlayer);
    Shortcut::ReturnFromCrazyFailure(1, 2);
    visit.Until("part Crazy");
    RunFrames();
    EXPECT_EQ(Holders(), "ooOx") << "first it shows how far the run had come";
    EXPECT_FALSE(Car().activeSelf());

    const float above = HeightOf(1);
    ASSERT_TRUE(visit.WaitFor([&] { return HeightOf(4) < above - 1; }));
    EXPECT_TRUE(PopupControl::IsBlockOpened());
    ASSERT_TRUE(visit.WaitFor([] { return Holders() == "Oxxx"; }));
    EXPECT_LT(HeightOf(1), above - 1) << "the progress must go while nobody sees it";
    visit.Until("lobby ready");
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_NEAR(HeightOf(1), above, 0.01);
    EXPECT_TRUE(Car().activeSelf());
    EXPECT_THAT(Car().position(), IsAt(Spot(1)));
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(Acts, ACompletedChapterPaysItsChestAndLeadsToTheNextOne) {
    Visit visit(CrazyPlayer);
    Shortcut::ReturnFromCrazyCompletion(1);
    const Heard heard;
    visit.Until("part Crazy");
    RunFrames();
    EXPECT_EQ(Holders(), "oooo");
    EXPECT_THAT(Car().position(), IsAt(Spot(4)));
    const Vec3 besideTheChest = Spot(5);
    visit.Until("opened crazyRewardView");
    EXPECT_THAT(Car().position(), IsAt(besideTheChest));

    // The player cannot wait, and the island must still be built only once.
    ASSERT_TRUE(visit.WaitFor([] { return bool(engine::Scene::Find("btnClose")); }));
    RunSeconds(3);
    const Ref<BasePanel> reward = PopupControl::GetTopPopup();
    for (int taps = 0; taps < 5; ++taps) {
        if (reward) reward->OnClick_Close();
        RunFrames();
    }
    visit.Until("lobby ready");
    EXPECT_EQ(heard.Count(REQUEST_CREATING_CRAZY_MAP), 1);
    EXPECT_EQ(heard.Count(CREATE_CRAZY_MAP), 1);
    EXPECT_TRUE(visit.WaitFor([&] { return !reward; }, 1));
    const Ref<PanelCrazyWorld> chapters = PopupControl::GetTopPopup().As<PanelCrazyWorld>();
    ASSERT_TRUE(chapters);
    RunSeconds(1);
    EXPECT_EQ(chapters->crazyWorldList->curFocusChapterID, 2) << "the first that is still to be completed";
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(Holders(), "Oxxx");
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(Acts, AChapterComesOutOfTheMagmaOnceForGood) {
    Visit visit(CrazyPlayer);
    const auto seesItRise = [&] {
        const float above = HeightOf(4);
        visit.Tap("BtnCrazyWorld");
        visit.Until("opened crazyWorld");
        visit.Escape();
        visit.Until("closed crazyWorld");
        const bool isDown = HeightOf(4) < above - 1;
        EXPECT_EQ(isDown, !Car().activeSelf());
        EXPECT_TRUE(visit.ComesToRest());
        EXPECT_NEAR(HeightOf(4), above, 0.01);
        EXPECT_THAT(Car().position(), IsAt(Spot(1)));
        return isDown;
    };
    GoToCrazyIsland(visit);
    EXPECT_TRUE(seesItRise());
    EXPECT_FALSE(seesItRise());
    visit.Restart();
    GoToCrazyIsland(visit);
    EXPECT_FALSE(seesItRise());
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

struct Return {
    const char* name;
    void (*comeBack)();
    std::string holders;  // afterwards
    bool opensReady = false;
};

void PrintTo(const Return& each, std::ostream* out) {
    *out << each.name;
}

class Impatience : public testing::TestWithParam<Return> {};
INSTANTIATE_TEST_SUITE_P(
    Acts, Impatience,
    testing::Values(Return{"Ready", [] { Shortcut::ReturnFromCrazyClear(1, 2, true); }, "ooOx", true},
                    Return{"Failure", [] { Shortcut::ReturnFromCrazyFailure(1, 2); }, "Oxxx"},
                    Return{"FailureAndOnceMore", [] { Shortcut::ReturnFromCrazyFailure(1, 2, true); }, "Oxxx", true},
                    Return{"Completion", [] { Shortcut::ReturnFromCrazyCompletion(1); }, "Oxxx"}));

// Every frame from the island's building to the act's end has a tap on the car, on the chest and on the volcano,
// Escape, and the return key, which takes the chest's reward.
TEST_P(Impatience, BreaksNoAct) {
    using enum engine::InputEvent::Kind;
    Visit visit(CrazyPlayer);
    GetParam().comeBack();
    visit.Until("part Crazy");
    const Vec2 spots[] = {OnScreen(Spot(1) + engine::Up), OnScreen(Spot(3) + engine::Up),
                          OnScreen(engine::Scene::FindWithTag("CrazyRewardBox")->position() + engine::Up * 0.5f),
                          OnScreen(engine::Scene::Find("P_a00_Btn_Crazymap")->position() + engine::Up)};
    const Heard heard;
    const auto pester = [&] {
        if (heard.Count(COMPLETE_LOBBY_INIT_ALL)) return true;
        for (const Vec2& spot : spots) {
            for (const auto kind : {pointerDown, pointerUp}) engine::Input::Post({.kind = kind, .position = spot});
        }
        for (const auto key : {engine::Key::escape, engine::Key::enter}) {
            for (const auto kind : {keyDown, keyUp}) engine::Input::Post({.kind = kind, .key = key});
        }
        return false;
    };
    ASSERT_TRUE(visit.WaitFor(pester, 40));
    if (GetParam().opensReady) visit.Until("opened gameReadyCrazy");
    EXPECT_TRUE(ComesToRest(visit));
    EXPECT_EQ(heard.Count(CLICK_OBJECT_BUTTON), 0);
    EXPECT_LE(heard.Count(CREATE_CRAZY_MAP), 1);
    EXPECT_EQ(Holders(), GetParam().holders);
    EXPECT_TRUE(Car().activeInHierarchy());
    EXPECT_FALSE(DCrazyLobby::IsCrazyComplete());
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

}  // namespace
