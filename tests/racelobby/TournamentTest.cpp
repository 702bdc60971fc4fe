#include "RaceVisit.h"
#include "engine/platform/Device.h"
#include "model/settings/UserStorage.h"
#include "panels/modes/race/tournament/PanelGameReadyPvp2.h"
#include "scenes/SceneChanger.h"

namespace {

Ref<PanelGameReadyPvp2> View() {
    return engine::Scene::FindComponents<PanelGameReadyPvp2>().at(0);
}

std::string RoundsOnShow() {
    std::string rounds;
    for (const auto& round : View()->widTournamentTree->items)
        rounds += round->object().activeInHierarchy() ? "1" : "0";
    return rounds;
}

TEST(ATournament, LeadsFromTheIslandIntoEachDuelAndThenMakesThePlayerWait) {
    RaceVisit visit;
    const std::pair<const char*, const char*> rounds[] = {
        {"Round of 16", "1000"}, {"Quarter-final", "1100"}, {"Semi-final", "1110"}, {"Final", "1111"}};
    for (const auto& [name, shown] : rounds) {
        visit.OpenTournament();
        EXPECT_EQ(Visit::TextOf("widRound/Title"), name);
        EXPECT_EQ(RoundsOnShow(), shown);
        EXPECT_FALSE(visit.Shows("Clock/Time"));
        const std::string rival = Visit::TextOf("Rival/lblName");
        visit.Tap("btnStart");
        visit.Until("opened gameReadyRace2B");
        RunSeconds(0.5);
        EXPECT_EQ(Visit::TextOf("Awning/Title"), name);
        visit.Escape();
        visit.Until("closed gameReadyRace2B");
        EXPECT_EQ(Visit::TextOf("Rival/lblName"), rival);
        visit.Escape();
        visit.Until("closed gameReadyRace2");
        visit.ReportDuel(1);
    }
    visit.OpenTournament();
    EXPECT_EQ(RoundsOnShow(), "0000");
    EXPECT_FALSE(visit.Shows("Page/widRound"));
    EXPECT_THAT(Visit::TextOf("Clock/Time"), testing::StartsWith("09:"));
    EXPECT_FALSE(visit.Shows("Next/btnStart"));
    EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
}

TEST(ATournament, GoesOnAtOnceAfterAVideoOrWhenTheWaitIsOver) {
    RaceVisit visit;
    for (const bool watches : {true, false}) {
        GSApi::impl().PrepareRace2Mode({}, {});
        visit.ReportDuel(2);
        visit.OpenTournament();
        ASSERT_TRUE(visit.Shows("Next/btnAd"));
        if (watches) {
            visit.Tap("Next/btnAd");
        } else {
            visit.EditAccount([](UAccountData& account) { account.tournamentWait = TimeUtil::GetTimeStamp() + 4; });
            visit.Escape();
            visit.Until("closed gameReadyRace2");
            visit.OpenTournament();
            ASSERT_TRUE(visit.WaitFor([&] { return visit.Shows("Next/btnStart"); }, 8));
            EXPECT_EQ(Visit::TextOf("Clock/Time"), "00:00");
            visit.Tap("Next/btnStart");
        }
        ASSERT_TRUE(visit.WaitFor([] { return RoundsOnShow() == "1000"; }, 10));
        EXPECT_FALSE(visit.Shows("Clock/Time"));
        visit.Escape();
        EXPECT_TRUE(visit.ComesToRest());
    }
}

TEST(ATournament, ADuelIsRacedAgainstOneGhostForOneKey) {
    RaceVisit visit;
    visit.OpenTournament();
    visit.Tap("btnStart");
    visit.Until("opened gameReadyRace2B");
    RunSeconds(0.5);
    const int keys = G.BATTERY->GetCount(TYPE_BATTERY::race);
    ASSERT_TRUE(visit.Races(1));
    EXPECT_EQ(G.BATTERY->GetCount(TYPE_BATTERY::race), keys - 1);
    EXPECT_FALSE(UserStorage::Game::leaguePlay()) << "the league's news would greet somebody who never joined it";
}

TEST(ATournament, AndTheLeagueAreWhereTheLobbyTakesTheirRacersBack) {
    RaceVisit visit;
    GSApi::impl().GetRaceRanks({}, {});
    for (const auto& [note, panel] :
         {std::pair{&G.openReadyPopupRace2, "gameReadyRace2"}, {&G.openReadyPopupRace5, "gameRaceRank"}}) {
        *note = true;
        SceneChanger::ChangeIntoLobby(LobbySceneType::Race);
        visit.Until("opened " + std::string(panel));
        visit.Tap("btnStart");
        visit.Until("opened " + std::string(note == &G.openReadyPopupRace2 ? "gameReadyRace2B" : "gameReadyRace5B"));
    }
    EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
}

TEST(ATournament, IsNotOpenedOffline) {
    RaceVisit visit;
    engine::Device::Get().isOnline = false;
    visit.Tap("Center/BtnPvp2");
    EXPECT_TRUE(visit.WaitFor([] { return bool(PopupControl::GetTopErrorPopup()); }, 3));
}

}  // namespace
