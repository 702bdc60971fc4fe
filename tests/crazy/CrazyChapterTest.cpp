// A whole crazy chapter, tapped through in the real game.
#include "model/records/DCrazyLobby.h"
#include "model/records/DMoney.h"
#include "panels/modes/ready/PanelGameReadyControl.h"
#include "support/run/SmallMap.h"
#include "support/run/Visit.h"

namespace {

struct ChapterVisit : Visit {
    ChapterVisit() : Visit({.cleared = 30, .gems = 100}) {}

    static void LayRoad(int stage, int gap) {
        SmallMap map;
        PutContent(fmt::format("stage/2001{}", stage), map.Road(2).Gap(gap).Road(2).Finish().Text());
    }
    void Start(int stage) {
        Until("opened gameReadyCrazy");
        RunSeconds(0.5);
        EXPECT_EQ(G.LOBBY_CRA->stageToClear, stage - 1);
        Tap("btnStart");
        Until("go");
    }
    /// Up to the buttons on the result's second page.
    void Clear() {
        Until("opened gameClearCrazy");
        RunSeconds(4);
        Tap("btnSkip");
        RunSeconds(4);
    }
    void Fall() {
        Until("opened gameRollbackConfirm", 60);
        Escape();
        Until("opened gameFailCrazy");
    }
};

TEST(ACrazyChapter, IsClearedWithABoughtContinueAndLeavesItsChestToTheLobby) {
    for (int stage = 1; stage <= 4; ++stage) ChapterVisit::LayRoad(stage, stage == 2 ? 9 : 0);
    ChapterVisit visit;
    PanelGameReadyControl::OpenCrazy();
    visit.Start(1);
    visit.Clear();
    visit.Tap("btnNextStage");

    visit.Start(2);
    visit.Fall();
    visit.Until("opened crazyContinue");
    RunSeconds(0.5);
    visit.Tap("noFreeRoot");
    EXPECT_EQ(G.MONEY->cube, 85);

    ChapterVisit::LayRoad(2, 0);
    for (int stage = 2; stage <= 4; ++stage) {
        visit.Start(stage);
        visit.Clear();
        visit.Tap(stage < 4 ? "btnNextStage" : "btnClear");
    }
    ASSERT_TRUE(DCrazyLobby::IsCrazyComplete());
    EXPECT_EQ(DCrazyLobby::completeInfo->stageID, 20014);
    EXPECT_EQ(G.MONEY->cube, 105);
    visit.Until("lobby ready");
    EXPECT_THAT(visit.Complaints(), testing::IsEmpty());
}

}  // namespace
