#include "ComingBack.h"
#include "lobby/openers/DailyOpeners.h"
#include "lobby/openers/LeagueOpeners.h"
#include "lobby/scene/SceneLobby.h"
#include "model/records/DEventList.h"
#include "model/records/DNoticeList.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"

namespace {

template <class T>
T& TheOnly() {
    return *engine::Scene::FindComponents<T>().at(0);
}

TEST(Openers, TheDaysAttendanceHoldsTheStartUpUntilItIsClosed) {
    Visit visit;
    visit.Restart(24, Visit::StopAt::title);
    visit.Tap("btnStart");
    visit.Until("opened events");
    RunSeconds(10);
    EXPECT_FALSE(visit.Heard("lobby ready"));
    Shortcut::AwaitLobby();

    ComeBackFrom(3, {});
    visit.Until("lobby ready");
    EXPECT_TRUE(visit.ComesToRest());
}

TEST(Openers, NewsOfTheEventWaitsForTheLastPanelToClose) {
    Visit visit;
    PopupControl::OpenPopup(TYPE_POPUP::achievement);
    visit.Until("opened achievement");
    PopupControl::OpenPopup(TYPE_POPUP::exitApp);
    visit.Until("opened exitApp");
    G.EVENT->eventType = TYPE_EVENT::attend;
    G.EVENT->infos.emplace_back(Dict{{"rt", 1}, {"rp", 0}, {"ra", 50}, {"cond", 1}}, false, false);

    visit.Escape();
    RunSeconds(2);
    EXPECT_FALSE(visit.Heard("opened events"));
    visit.Escape();
    visit.Until("opened events");
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
}

TEST(Openers, NoticesComeInTurnButForTheHiddenOnes) {
    Visit visit;
    for (const char* link : {"a", "b", "c"}) G.NOTICE->infos.emplace_back(TYPE_NOTICE::events, link, "");
    DNoticeList::ToggleBlock(G.NOTICE->infos[1].id);
    G.openNoticeAndEvent = true;
    int ends = 0;
    TheOnly<LobbyNoticeOpener>().Open(PopupControl::FindRootUI(), [&] { ++ends; });
    for (int shown = 0; shown < 2; ++shown) {
        visit.Until("opened notice");
        EXPECT_EQ(ends, 0);
        visit.Tap("btnOk");
    }
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(ends, 1);
}

TEST(Openers, TheLeaguesNewsKeepsWhileRacesAreLocked) {
    Visit visit({.cleared = 14});
    G.leagueRewardOpen = G.leagueRestart = true;
    int ends = 0;
    TheOnly<LobbyLeagueRewardOpener>().Open([&] { ++ends; });
    TheOnly<LobbyLeagueRestartOpener>().Open([&] { ++ends; });
    EXPECT_EQ(ends, 2);
    EXPECT_TRUE(G.leagueRewardOpen && G.leagueRestart);
}

TEST(Openers, TheNewWeeksPlayButtonTurnsToTheRacesAndEndsTheStepOnce) {
    Visit visit({.cleared = 15});
    G.leagueRestart = true;
    int ends = 0;
    LobbyLeagueRestartOpener& opener = TheOnly<LobbyLeagueRestartOpener>();
    opener.Open([&] { ++ends; });
    visit.Until("opened leagueRestart");
    EXPECT_EQ(ends, 0);
    visit.Tap("btnGo");
    visit.Until("opened gameRaceRank");
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(TheOnly<SceneLobby>().curSceneType, LobbySceneType::Race);
}

}  // namespace
