/*
 * Checks the panel that shows a player's figures, for the account's owner and for somebody else,
 * and with it the selection of friends and the counter of gem videos. The owner's panel is reached
 * by a tap on the home island and compared with the live globals. The other player's is opened
 * from a hand-written record with figures of its own. The selection of friends is tested as plain
 * data, with no visit running.
 */
#include "Company.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DFreeAdTickets.h"
#include "model/records/DUserMe.h"
#include "panels/social/friends/FriendLists.h"
#include "panels/social/friends/PanelFriendInfo.h"
#include "services/ads/AdTicketBadge.h"
#include "storage/tables/Tables.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

size_t CountOf(UnitTable& units) {
    return units.GetAllIds().size();
}

}  // namespace

TEST(TheProfile, OpensFromTheHomeIslandWithThePlayersOwnFigures) {
    Visit visit({.cleared = 7, .hasAllUnits = true});
    visit.GoHome();
    RunSeconds(1);
    visit.Tap("Center/BtnHome");
    visit.Until("opened friendInfo");

    const PanelFriendInfo& panel = *engine::Scene::FindComponent<PanelFriendInfo>();
    EXPECT_EQ(panel.lbName->text(), G.ME->name);
    EXPECT_EQ(panel.lbClearStage->text(), "7");
    // The account owns all units, so one table size fills both sides of the slash.
    EXPECT_EQ(panel.lbCharacterNum->text(), fmt::format("{0} / {0}", CountOf(TableCar::instance())));
    EXPECT_EQ(panel.lbPetNum->text(), fmt::format("{0} / {0}", CountOf(TablePet::instance())));
    EXPECT_EQ(panel.lbStarNum->text(), fmt::format("{} / {}", G.ME->totalStar, G.LOBBY_ADV->starLimit));
    EXPECT_EQ(panel.plimboView->GetMID(), G.ME->car()->mid);
    EXPECT_TRUE(panel.plimboView->model() && panel.petView->model());

    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(TheProfile, ShowsAnotherPlayerAsTheyWereWhenItWasOpened) {
    Visit visit;
    // The 9 stars below cannot be divided by a limit of 0; the star bar must come out as 0.
    G.LOBBY_ADV->starLimit = 0;
    PanelFriendInfo::Open(DUser::FromJson({{"uid", 7},
                                           {"nick", "Momo"},
                                           {"car", 16},
                                           {"pet", 2},
                                           {"cars", 18},
                                           {"pets", 45},
                                           {"stars", 9},
                                           {"rank", 12},
                                           {"score", 340}}));
    visit.Until("opened friendInfo");

    PanelFriendInfo& panel = *engine::Scene::FindComponent<PanelFriendInfo>();
    EXPECT_EQ(panel.lbName->text(), "Momo");
    EXPECT_EQ(panel.lbRaceRank->text() + " " + panel.lbRacePoint->text(), "12 340");
    // The float keeps the division from being done in whole numbers, where 18 out of a larger
    // table would give 0.
    EXPECT_FLOAT_EQ(panel.pbCharacterNum->value(), 18.f / CountOf(TableCar::instance()));
    EXPECT_FLOAT_EQ(panel.pbPetNum->value(), 45.f / CountOf(TablePet::instance()));
    EXPECT_EQ(panel.pbStarNum->value(), 0);
    EXPECT_EQ(panel.plimboView->GetMID(), 16);
    EXPECT_EQ(panel.petView->GetMID(), 2);

    // Once the nickname popup has closed, the name is taken from the player's own account,
    // although the panel was opened for somebody else.
    panel.OnClick_Nickname();
    visit.Until("opened nickname");
    visit.Escape();
    visit.Until("closed nickname");
    EXPECT_EQ(panel.lbName->text(), G.ME->name);
}

TEST(AChoiceOfFriends, CountsEveryTickAndKnowsAFriendByThePlatformsId) {
    const DUser momo("1", "p1", "Momo", "", 0, 0, 0), toot("2", "p2", "Toot", "", 0, 0, 0);
    MyFriendList::TargetInfo chosen;
    // Momo goes in twice and both entries stay, in the order they were added.
    for (const DUser& user : {momo, toot, momo}) chosen.Add(user);
    EXPECT_EQ(chosen.GetUidList(), "1,2,1");
    // The uid "9" is in no entry, but the platform id "p2" is Toot's, and that is enough for a
    // match.
    EXPECT_TRUE(chosen.Contain(DUser("9", "p2", "", "", 0, 0, 0)));

    // One removal takes one entry: from p1, p2, p1 the first p1 goes. The record made from "2"
    // alone carries no platform id and removes nothing, so p2, p1 are left.
    chosen.Remove(momo);
    chosen.Remove(DUser("2"));
    EXPECT_THAT(chosen.GetPidList(), ElementsAre("p2", "p1"));
}

TEST(TheGemCounter, SaysHowManyVideosWouldEarnGems) {
    Visit visit;
    const int videos = G.AD_TICKET->GetCount(TYPE_REWARD::cube4H);
    // Ends the test here if there are no videos, so the comparison below has a positive number to
    // look for.
    ASSERT_GT(videos, 0);
    EXPECT_EQ(Visit::TextOf("FreeGems/Text"), std::to_string(videos));
}
