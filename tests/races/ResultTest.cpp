// From the finish of a real race through its result to the lobby.
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "panels/modes/result/race/PanelGameResultRace.h"
#include "races/RaceRun.h"
#include "support/run/Visit.h"

namespace {

// Follows both kinds of race from the finish to the lobby. The road is straight, so the car
// arrives without a tap, and the empty list of ghosts makes RaceRun add one that stands still.
TEST(ARace, EndsOnItsResultAndInTheLobbysRaces) {
    for (const bool isLeague : {true, false}) {
        RestartSession();
        RaceRun run(SmallMap().Road(9).Finish(), {}, 60, isLeague ? RaceRun::Kind::league : RaceRun::Kind::tournament);
        ASSERT_TRUE(run.Until(PlimboEventType::INGAME_CLEAR));
        run.SetStep(0.1);
        Ref<PanelGameResultRace> result;
        ASSERT_TRUE(run.Until([&] { return bool(result = engine::Scene::FindComponent<PanelGameResultRace>()); }));
        EXPECT_EQ(engine::EnumName(result->popupType), isLeague ? "gameClearRace5" : "gameClearRace2");
        // The panel is asked to close only when its opening tween is complete. The reference turns
        // false once the panel is gone, and that ends the wait.
        EXPECT_TRUE(run.Until([&] {
            if (result && result->isTweenCompleted()) result->Close();
            return !result;
        }));
        EXPECT_EQ(G.lobbyBeginType, LobbySceneType::Race);
        EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
    }
}

TEST(ARace, LetsAnImpatientPlayerOutOfItsResultOnce) {
    for (const bool givesUp : {true, false}) {
        RestartSession();
        RaceRun run(SmallMap().Road(9).Finish(), {}, 60, RaceRun::Kind::tournament);
        if (givesUp) G.DispatchEvent(EventCreator::ClickExitInGame());
        ASSERT_TRUE(givesUp || run.Until(PlimboEventType::INGAME_CLEAR));
        EXPECT_TRUE(run.Until(
            [] {
                // Back and jump are pressed at every check until the lobby is there, so they also
                // arrive during tweens and scene changes. The player who gives up takes the same
                // way without clearing the race.
                Shortcut::PressBack();
                Shortcut::PressJump();
                return engine::Scene::Name() == "Lobby";
            },
            60));
        EXPECT_EQ(G.lobbyBeginType, LobbySceneType::Race);
        EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
    }
}

}  // namespace
