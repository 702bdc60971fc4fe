#include "engine/object/Scene.h"
#include "flow/Started.h"
#include "flow/login/GSStatus.h"
#include "flow/tutorial/TG.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DBattery.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "model/settings/VQSettings.h"
#include "ui/ingame/coach/PanelGameTutorial.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Gates : testing::Test {
    Gates() {
        for (int n = 1; n <= 23; ++n) {
            for (const char* family : {"Flow", "Stage"}) {
                PutContent(fmt::format("templates/Scene/Panels/Tutorial/PanelUITuto{}_{:04}.yaml", family, n),
                           "components: {PanelGameTutorial: }");
            }
        }
        StartGame();
        SignIn();
        G.ME->carCount = G.ME->petCount = 1;
        G.ME->items.clear();
    }

    /// Closes the open tutorials and gives their numbers.
    static std::vector<int> ClosePanels() {
        std::vector<int> numbers;
        for (const auto& panel : engine::Scene::FindComponents<BasePanel>()) {
            const std::string& name = panel->object().name;
            numbers.push_back(std::stoi(name.substr(name.size() - 4)));
            panel->OnClick_Close();
        }
        RunFrames(3);
        return numbers;
    }

    /// The flow tutorials that open for a player who has seen none, but for the two that always do.
    static std::vector<int> DueAfter(int cleared, int selected = 1) {
        G.ME->finalClearedStageId = cleared;
        G.LOBBY_ADV->InitStage(selected);
        UserStorage::Game::tutorial.Set({"U:F21", "U:F22"});
        for (int kind = 1; kind <= 23; ++kind) TG::OpenFlowTutorial(TG::TUTO_FLOW(kind));
        return ClosePanels();
    }

    /// The least cleared stage at which the gate is open; -1 when there is none.
    static int OpensAt(auto gate) {
        for (int& cleared = G.ME->finalClearedStageId = 0; cleared <= 200; ++cleared) {
            if (TG::IsLocked(gate)) return cleared;
        }
        return -1;
    }
};

TEST_F(Gates, OpenAtTheirStages) {
    std::vector<int> parts, boosters;
    for (int part = 0; part <= 7; ++part) parts.push_back(OpensAt(LOCK_NAV(part)));
    for (int booster : {21, 22, 23, -1}) boosters.push_back(OpensAt(TYPE_BOOST(booster)));
    EXPECT_THAT(parts, ElementsAre(0, 3, 25, 15, 15, 15, 15, -1));
    EXPECT_THAT(boosters, ElementsAre(4, 8, 14, -1));

    G.ME->finalClearedStageId = 14;
    EXPECT_FALSE(TG::IsOpenedHome());
    G.ME->carCount = 2;
    EXPECT_TRUE(TG::IsOpenedHome() && !TG::IsOpenedRace());

    struct InReview : GSStatusImpl {
        bool IsReviewVersion() override { return true; }
    };
    GSStatus::SetImpl(std::make_unique<InReview>());
    EXPECT_EQ(OpensAt(LOCK_NAV::Home), -1);
}

TEST_F(Gates, EachFlowTutorialHasItsMoment) {
    EXPECT_THAT(DueAfter(0), IsEmpty());
    EXPECT_THAT(DueAfter(1), ElementsAre(1));
    EXPECT_THAT(DueAfter(2), ElementsAre(17));
    EXPECT_THAT(DueAfter(3), ElementsAre(18, 19, 20));
    EXPECT_THAT(DueAfter(4, 4), IsEmpty());
    EXPECT_THAT(DueAfter(4, 5), ElementsAre(5));
    EXPECT_THAT(DueAfter(6), ElementsAre(23));
    EXPECT_THAT(DueAfter(8, 9), ElementsAre(9));
    EXPECT_THAT(DueAfter(14, 15), ElementsAre(10));
    EXPECT_THAT(DueAfter(25), ElementsAre(11, 12, 13));
    EXPECT_THAT(DueAfter(26), ElementsAre(11, 12));
    for (auto& [kind, keys] : G.BATTERY->infoList) keys.count = 0;
    EXPECT_THAT(DueAfter(25), ElementsAre(11));

    G.ME->items = {{TYPE_REWARD::carGatchaTicket, 1}, {TYPE_REWARD::petGatchaTicket, 1}};
    EXPECT_THAT(DueAfter(6), ElementsAre(2, 6, 23));
    G.ME->carCount = G.ME->petCount = 2;
    EXPECT_THAT(DueAfter(7), ElementsAre(3, 4, 7, 8));
    EXPECT_THAT(DueAfter(3), testing::Contains(2));
}

TEST_F(Gates, AFlowTutorialOpensOnceAndInPlaceOfTheReadyPanel) {
    for (bool isFirst : {true, false}) {
        G.openStageReadyPopup = true;
        TG::OpenFlowTutorial(TG::TUTO_FLOW::guidePlimboCollection);
        EXPECT_EQ(ClosePanels().size(), isFirst);
        EXPECT_EQ(G.openStageReadyPopup, !isFirst);
    }
    TG::SetTutorialFlag_Game(14);
    EXPECT_THAT(UserStorage::Game::tutorial(), ElementsAre("U:F21", "U:R14"));
}

TEST_F(Gates, StageTutorialsComeOnceAndTheOneAboutRacesIsMadeUpFor) {
    // The stage, and the tutorial that it opens; 0 for none.
    for (auto [stage, number] : {std::pair{1, 1},
                                 {1, 0},
                                 {2, 7},
                                 {3, 2},
                                 {4, 0},
                                 {6, 5},
                                 {10, 6},
                                 {14, 0},
                                 {25, 3},
                                 {16, 0},
                                 {25, 4},
                                 {25, 0}}) {
        SCOPED_TRACE(stage);
        int ends = 0;
        EXPECT_EQ(TG::OpenStageTutorial(stage, [&] { ++ends; }), number != 0);
        EXPECT_EQ(ends, number == 0);
        EXPECT_EQ(ClosePanels(), number ? std::vector{number} : std::vector<int>());
        EXPECT_EQ(ends, 1);
    }
}

TEST_F(Gates, ATutorialThatIsSwitchedOffCountsAsSeenAndOneThatIsMissingDoesNot) {
    int ends = 0;
    PutContent("templates/Scene/Panels/Tutorial/PanelUITutoStage_0007.yaml", "tag: NoPanel");
    EXPECT_TRUE(TG::OpenStageTutorial(2, [&] { ++ends; }));

    VQSettings::config().disableFlowTutorial = VQSettings::config().disableStageTutorial = true;
    TG::OpenFlowTutorial_Internal(TG::TUTO_FLOW::guideGatcha);
    EXPECT_TRUE(TG::OpenStageTutorial(1, [&] { ++ends; }));
    EXPECT_THAT(ClosePanels(), IsEmpty());
    EXPECT_EQ(ends, 2);
    EXPECT_THAT(UserStorage::Game::tutorial(), ElementsAre("U:F2", "U:S1"));
}

}  // namespace
