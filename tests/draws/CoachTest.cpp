// The coach leads through the first car's and the first pet's draw, and never into a corner.
#include "Drawing.h"
#include "engine/ui/Touches.h"
#include "model/settings/UserStorage.h"
#include "ui/ingame/coach/PanelGameTutorial.h"

namespace {

bool IsCoachWaiting() {
    const Ref<BasePanel> top = PopupControl::GetTopPopup();
    return top && top->popupType == TYPE_POPUP::lobbyTutorial && !PopupControl::IsBlockOpened();
}

/// The stage whose present is the ticket, and how many of the coach's steps are taken.
class CoachedDraw : public testing::TestWithParam<std::tuple<int, int>> {
protected:
    const int cleared = std::get<0>(GetParam()), steps = std::get<1>(GetParam());
    const bool isCar = cleared == TG::openHome;
    Visit visit{{.cleared = cleared, .isCoached = true}};

    void Follow() {
        // What each hole lies over; empty for a card or a thing of the world.
        const std::string targets[] = {
            "SceneNav/BtnHome",  "", isCar ? CarButton : PetButton, "", "btnSelect", "Page/btnClose",
            "SceneNav/BtnStage", ""};
        for (const std::string& target : std::span(targets, steps)) {
            ASSERT_TRUE(visit.WaitFor(IsCoachWaiting)) << target;
            RunSeconds(1);
            if (!target.empty()) {
                const auto meant = engine::Touches::Locate(target);
                ASSERT_TRUE(meant) << target;
                EXPECT_LT(glm::distance(*engine::Touches::Locate("btnStep"), *meant), 20) << target;
            }
            visit.Tap("btnStep");
            RunSeconds(0.3);
        }
    }
    void ExpectTheNextStageWithTheNewUnit() const {
        EXPECT_EQ(G.stageId, cleared + 1);
        EXPECT_EQ(isCar ? G.ME->car()->pid : G.ME->pet()->pid, isCar ? 16 : 2);
        EXPECT_THAT(Visit::Complaints(), IsEmpty());
    }
};

TEST_P(CoachedDraw, LeadsThroughTheCollectionIntoTheNextStage) {
    Follow();
    visit.Until("opened gameReadyStage");
    RunSeconds(1);
    visit.Take("key space");
    visit.Until("go");
    ExpectTheNextStageWithTheNewUnit();
}

TEST_P(CoachedDraw, AnImpatientPlayerArrivesToo) {
    ASSERT_TRUE(visit.WaitFor(IsCoachWaiting));
    for (int presses = 0; presses < 2000 && !visit.Heard("opened gameReadyStage"); ++presses) {
        visit.Take(presses % 3 ? "key escape" : "key space");
    }
    ExpectTheNextStageWithTheNewUnit();
}

INSTANTIATE_TEST_SUITE_P(CarAndPet, CoachedDraw, testing::Combine(testing::Values(3, 6), testing::Values(8)));

using InterruptedDraw = CoachedDraw;

TEST_P(InterruptedDraw, LeavesTheLobbyFreeAndTheTicketOrItsPrize) {
    Follow();
    visit.Restart();
    EXPECT_TRUE(visit.ComesToRest());
    Goods owned = Belongings();
    EXPECT_EQ(isCar ? owned["carGatchaTicket"] + owned["car 16"] : owned["petGatchaTicket"] + owned["pet 2"], 1);
}

INSTANTIATE_TEST_SUITE_P(AtEveryStep, InterruptedDraw, testing::Combine(testing::Values(3, 6), testing::Range(1, 8)));

using CoachedCard = CoachedDraw;

// The card and the machines close while the collection is still on its way in, and lift the panels' block screen.
TEST_P(CoachedCard, TheCollectionCannotBeLeftBeforeItsLesson) {
    Follow();
    ASSERT_TRUE(visit.WaitFor(IsCoachWaiting));
    visit.Tap("btnStep");
    visit.Until("closed gatcha");
    EXPECT_FALSE(visit.Heard("opened invenPlimbo"));
    EXPECT_TRUE(visit.WaitFor(std::not_fn(Visit::IsInputHeld)));
    EXPECT_TRUE(IsCoachWaiting());
}

INSTANTIATE_TEST_SUITE_P(OfTheCar, CoachedCard, testing::Values(std::tuple(3, 3)));

TEST(Coach, TeachesOneDrawAtATimeWhenBothTicketsWait) {
    Drawing visit({.cleared = 6, .hasItems = true});
    UserStorage::Game::tutorial.Set({});
    visit.OpenMachines();
    RunSeconds(1);
    EXPECT_EQ(engine::Scene::FindComponents<PanelGameTutorial>().size(), 1u);
}

}  // namespace
