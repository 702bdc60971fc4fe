// Until there is a lobby, one run leads to the next.
#include "engine/assets/Package.h"
#include "play/Runs.h"
#include "scenes/SceneChanger.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"

namespace {

// The run starts at 191, and its clear leads to 192. Leaving the retried run without a steer fails
// it and repeats 192, whose clear ends at the title because there is no 193. The three results at
// the end show that order.
TEST(Interim, AClearLeadsOnAFailureRepeatsAndTheLastMapEndsAtTheTitle) {
    constexpr int Last = 192;
    PutContent("stage/192", Straight().Text());
    ASSERT_FALSE(engine::Package::Locate("stage/193"));
    StageRun run(Straight(), {.stage = Last - 1, .isReplay = false});
    run.SetStep(CoarseStep);
    ASSERT_TRUE(run.Until(GAME_START));
    EXPECT_EQ(G.stageId, Last);

    G.DispatchEvent(EventCreator::ClickRetryInPausePanel());
    ASSERT_TRUE(run.Until(GAME_START));
    EXPECT_EQ(G.stageId, Last);
    ASSERT_TRUE(UntilSceneIsLeft(run));
    EXPECT_EQ(engine::Scene::Name(), "Title");
    EXPECT_THAT(run.Only({INGAME_CLEAR, INGAME_FAIL}), ElementsAre(INGAME_CLEAR, INGAME_FAIL, INGAME_CLEAR));
}

}  // namespace
