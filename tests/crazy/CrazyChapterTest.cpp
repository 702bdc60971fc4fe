// A whole crazy chapter, tapped through in the real game.
#include "lobby/parts/LobbyCrazyMgr.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DMoney.h"
#include "play/Runs.h"
#include "support/run/InTheWorld.h"

namespace {

struct ChapterVisit : Visit {
    ChapterVisit() : Visit({.cleared = 30, .gems = 100}) {}

    /// Returns when the car may drive.
    void Start(int stage) {
        Until("opened gameReadyCrazy");
        RunSeconds(0.5);
        EXPECT_EQ(G.LOBBY_CRA->stageToClear, stage - 1);
        Tap("btnStart");
        Until("go");
    }
    /// Up to the buttons on the result's second page.
    void Clear() {
        const Ref<CarActor> car = engine::Scene::FindComponent<CarActor>();
        WaitFor([&] { return car->pos().z < Corner.z + 0.1f; });
        Take("key space");
        Until("opened gameClearCrazy");
        RunSeconds(4);
        Tap("btnSkip");
        RunSeconds(4);
    }
    /// Without a tap there is no corner.
    void Fall() {
        Until("opened gameRollbackConfirm", 60);
        Escape();
        Until("opened gameFailCrazy");
    }
};

TEST(ACrazyChapter, IsClearedWithABoughtContinueAndLeavesItsChestToTheLobby) {
    for (int stage = 1; stage <= 4; ++stage) PutContent(fmt::format("stage/2001{}", stage), Bend().Text());
    ChapterVisit visit;
    visit.Tap("SceneNav/BtnCrazy");
    visit.Until("part Crazy");
    RunSeconds(1);
    TapAt(visit, LobbyCrazyMgr::GetCharacter()->position() + engine::Up * 0.7f);
    visit.Start(1);
    visit.Clear();
    visit.Tap("btnNextStage");

    visit.Start(2);
    visit.Fall();
    visit.Until("opened crazyContinue");
    RunSeconds(0.5);
    visit.Tap("noFreeRoot");
    EXPECT_EQ(G.MONEY->cube, 85);

    for (int stage = 2; stage <= 4; ++stage) {
        visit.Start(stage);
        visit.Clear();
        if (stage < 4) visit.Tap("btnNextStage");
    }
    visit.Tap("btnClear");
    ASSERT_TRUE(DCrazyLobby::IsCrazyComplete());
    EXPECT_EQ(DCrazyLobby::completeInfo->stageID, 20014);
    visit.Until("opened crazyRewardView");
    EXPECT_EQ(G.MONEY->cube, 105);
    EXPECT_THAT(visit.Complaints(), testing::IsEmpty());
}

}  // namespace
