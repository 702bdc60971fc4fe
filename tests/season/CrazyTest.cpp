/*
 * Plays one whole crazy chapter through the screens, from the lobby's button to the reward view.
 * Each of the four stages goes through the ready page, a drive and the clear page; stage 3 is
 * first lost and then continued for gems before it is driven. The gem balance is checked after the
 * continue and after the chest.
 */
#include "lobby/parts/LobbyCrazyMgr.h"
#include "model/records/DMoney.h"
#include "season/Season.h"
#include "support/run/InTheWorld.h"

namespace {

TEST(ASeason, OfTheCrazyModeEndsAtTheChestAfterABoughtContinue) {
    Season player({.cleared = 30, .gems = 100});
    player.Tap("SceneNav/BtnCrazy");
    player.Until("part Crazy");
    RunSeconds(1);
    TapAt(player, LobbyCrazyMgr::GetCharacter()->position() + engine::Up * 0.7f);
    const auto start = [&] {
        player.Until("opened gameReadyCrazy");
        player.TapThroughTo("btnStart");
    };
    for (int stage = 1; stage <= 4; ++stage) {
        SCOPED_TRACE(stage);
        start();
        if (stage == 3) {
            player.Until("opened gameRollbackConfirm", 60);  // nobody steers
            player.Escape();
            player.Until("opened crazyContinue");
            player.TapThroughTo("noFreeRoot");
            // The continue costs 15 of the 100 gems.
            EXPECT_EQ(G.MONEY->cube, 85);
            start();
        }
        ASSERT_TRUE(player.Drive(Drivers::Exact));
        player.Until("opened gameClearCrazy");
        player.TapThroughTo(stage < 4 ? "btnNextStage" : "btnClear");
    }
    player.Until("opened crazyRewardView");
    // The chest adds 20 to the 85.
    EXPECT_EQ(G.MONEY->cube, 105);
    player.TapThroughTo("btnClose");
    player.Until("opened crazyWorld");
    player.Escape();
    EXPECT_TRUE(player.ComesToRest());
    EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
}

}  // namespace
