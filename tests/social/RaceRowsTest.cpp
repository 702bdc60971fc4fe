/*
 * Fills the rows of the social panels, from past races and race messages to league places, rewards
 * and tournament slots, and checks which marks, texts and buttons they show. PastRaces builds a
 * page around the race list from a template and questions a server through Ask; most other tests
 * put a single piece on the screen with Place and hand it data directly. A row is often given one
 * set of data after another, so that anything left from the one before would be noticed. The last
 * tests set up the game service buttons from templates of their own.
 */
#include "Company.h"
#include "engine/platform/Device.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "panels/social/races/RaceRecords.h"
#include "panels/social/races/RivalRows.h"
#include "panels/social/ranking/GameServiceButtons.h"
#include "panels/social/ranking/LeagueRows.h"
#include "play/Game.h"
#include "server/GSApiLocal.h"

using testing::IsEmpty;

namespace {

// The place is part of the id, so place 6 is race 1006. The lap time is in milliseconds: 75500 is
// shown as 01:15.50.
Dict Race(int place) {
    return {{"recorded", 1000 + place}, {"map", 7}, {"rank", place}, {"laptime", 75500}, {"ghosts", List()}};
}

// The second update is laid over the first, so a test names just the fields it adds or replaces.
DUserPvp Rival(const Dict& more = {}) {
    DUserPvp user;
    user.UpdateByJson(Dict{{"uid", "77"}, {"nick", "Momo"}, {"car", 3}, {"pet", 2}});
    user.UpdateByJson(more);
    return user;
}

struct PastRaces : testing::Test {
    PastRaces() {
        PutContent("templates/Records.yaml", R"(
base: Scene/Panels/Lobby/PanelFriendList
children:
  Body/List:
    base: UI/Pieces/LongList
    components:
      MyRaceRecordList: {scrollView: ., emptyMyRecordNotice: Empty, socialLogoutNotice: Empty}
  Body/Empty:
    components: {EmptyMyRecordNotice: {root: Icon}, SocialLogoutNoticeMyRecord: {root: Text}}
)");
        host = PopupControl::CreatePopup(TYPE_POPUP::friends, "Records", true);
        visit.Until("opened friends");
        list = host->object().GetBelow<MyRaceRecordList>();
    }

    // The callback writes to a local variable, so it has to come within the half second. If it
    // does not, value() throws, and silence is not taken for a refusal.
    bool Ask() {
        std::optional<bool> answered;
        list->Init(host, [&](bool success) { answered = success; });
        RunSeconds(0.5);
        return answered.value();
    }

    ItemMyRaceRecordList& Row(int index) { return *list->itemList.at(index).As<ItemMyRaceRecordList>(); }

    Visit visit;
    Ref<BasePanel> host;
    Ref<MyRaceRecordList> list;
};

}  // namespace

TEST_F(PastRaces, AreRefusedByTheServerOnTheDevice) {
    EXPECT_FALSE(Ask());
    // A refusal must not leave the screen blocked.
    EXPECT_FALSE(Visit::IsInputHeld());
}

TEST_F(PastRaces, ShowPlaceTrackAndTimeAndOnlyALostOneCanBeChallenged) {
    // One race won and one finished sixth, so the two rows show opposite marks.
    HandMadeServer::TakeOver().reply = Dict{{"rac", Dict{{"score", 55}}}, {"records", List{Race(1), Race(6)}}};
    ASSERT_TRUE(Ask());
    EXPECT_EQ(G.LOBBY_RAC->score, 55);
    EXPECT_FALSE(Shows(list->emptyMyRecordNotice->root) || Shows(list->socialLogoutNotice->root));

    EXPECT_EQ(Row(0).lblRank->text() + ", " + Row(1).lblRank->text(), "1st, 6th");
    EXPECT_EQ(Row(0).lblMap->text() + ", " + Row(0).lblLapTime->text(), "Track - 007, 01:15.50");
    EXPECT_TRUE(Shows(Row(0).widWinner) && !Shows(Row(0).btnChallenge));
    EXPECT_TRUE(!Shows(Row(1).widWinner) && Shows(Row(1).btnChallenge));
    // The challenge names the race by its recorded id, 1000 + 6.
    EXPECT_EQ(Row(1).challenge(), (Duel{TYPE_PVP::vs5, "1006"}));

    // Without a connection the tap must bring up an error popup within two seconds.
    engine::Device::Get().isOnline = false;
    visit.Tap("btnChallenge");
    EXPECT_TRUE(visit.WaitFor([] { return bool(PopupControl::GetTopErrorPopup()); }, 2));
}

TEST_F(PastRaces, ARefusedReplayClosesTheirPanel) {
    HandMadeServer& server = HandMadeServer::TakeOver();
    server.reply = Dict{{"rac", Dict()}, {"records", List{Race(2)}}};
    ASSERT_TRUE(Ask());
    // The list has been granted by now, so the refusal meets the replay alone.
    server.reply.reset();
    visit.Tap("btnReplay");
    EXPECT_TRUE(visit.ComesToRest());
    // The server keeps the last request it was given: type 1, and race 1002 for place 2.
    EXPECT_EQ(server.asked.Get("replayType"), Value(1));
    EXPECT_EQ(server.asked.Get("rtid"), Value(1002));
    EXPECT_EQ(engine::Scene::Name(), "Lobby");
}

TEST_F(PastRaces, AGrantedReplayPreparesTheRun) {
    // The 4 hearts are what the test looks for afterwards, to see that this stage got through.
    const Dict stage{{"id", 7},
                     {"heart", 4},
                     {"type", 1},
                     {"ghostMax", 0},
                     {"gfiles", "0"},
                     {"ghosts", List()},
                     {"map", Dict{{"id", 7}}}};
    HandMadeServer::TakeOver().reply = Dict{{"rac", Dict{{"stage", stage}}}};
    // HandMadeServer replies within the request, so the mode and the stage are checked straight
    // after the call, with no time run between.
    WatchReplay(ReplayType::record, 1002, host);
    EXPECT_EQ(Game.gameMode, TYPE_GAME_MODE::raceReplay);
    EXPECT_EQ(G.ctsParticleType, CTSType::Simulation);
    EXPECT_EQ(G.LOBBY_RAC->stage->heart, 4);
}

TEST(ARaceMessage, OffersWhatItsSenderAllows) {
    Visit visit;
    auto& row = Place<ItemRaceMsgList>("Scene/PanelItems/ItemRaceMsgList");
    const auto show = [&](CheckedPtr<DUser> user, bool hasGhost = false) {
        const auto entry = std::make_shared<ItemRaceMsgList::Entry>(0);
        entry->info = user;
        entry->hasGhost = hasGhost;
        row.SetData(entry);
        // Four digits for challenge, second challenge, wait and revenge: "0100" means that the
        // second challenge button alone is visible.
        return fmt::format("{:d}{:d}{:d}{:d}", Shows(row.btnChallenge), Shows(row.btnChallenge2), Shows(row.widWait),
                           Shows(row.btnRevenge));
    };
    // Copied into a plain DUser, the sender loses the race fields of DUserPvp; the calls that set
    // a turn keep the full type.
    EXPECT_EQ(show(MakeChecked<DUser>(Rival())), "1000");
    EXPECT_EQ(row.challenge(), (Duel{TYPE_PVP::challenge, "77"}));
    EXPECT_EQ(show(MakeChecked<DUser>(Rival()), true), "0100");
    // A minus before the uid tells a challenge with a ghost from one without.
    EXPECT_EQ(row.challenge(), (Duel{TYPE_PVP::challenge, "-77"}));
    EXPECT_EQ(show(MakeChecked<DUserPvp>(Rival({{"turn", -1}}))), "0010");
    // A turn of -1 means waiting and 0 allows revenge. Turns count from 0 and are shown from 1,
    // hence "Round 1".
    EXPECT_EQ(show(MakeChecked<DUserPvp>(Rival({{"turn", 0}, {"id", "m5"}}))), "0001");
    EXPECT_EQ(row.lblTurn->text(), "Round 1");
    EXPECT_EQ(row.revenge(), (Duel{TYPE_PVP::revenge, "m5"}));

    // No reply is set, so the replay is refused, but the request is still kept: type 2 and message
    // id "m5" join to "2m5".
    HandMadeServer& server = HandMadeServer::TakeOver();
    visit.Tap("btnReplay");
    RunSeconds(0.5);
    EXPECT_EQ(server.asked.GetAsString("replayType") + server.asked.GetAsString("rtid"), "2m5");

    visit.Tap("Portrait");
    visit.Until("opened friendInfo");
    EXPECT_EQ(Visit::TextOf("Plate/Name"), "Momo");
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(ALeagueRow, MarksWhereItsPlaceLeadsAndWhatItEarns) {
    Visit visit;
    auto& row = Place<ItemGlobalRankList>("Scene/PanelItems/ItemGlobalRankList");
    // The cases stand at the edges. In league 5 place 10 still leads up and 11 holds, while 89
    // holds and 90 leads down. In league 9 even place 3 holds, and in league 1 so do 95 and 5000.
    const struct {
        int league, place;
        std::string next;
    } cases[] = {{5, 1, "up"},    {5, 10, "up"},  {5, 11, "hold"}, {5, 89, "hold"},
                 {5, 90, "down"}, {9, 3, "hold"}, {1, 95, "hold"}, {1, 5000, "hold"}};
    for (const auto& [league, place, next] : cases) {
        SCOPED_TRACE(fmt::format("place {} of league {}", place, league));
        // The league comes from the player's own account on the local server, not from the rival's
        // record, so it has to be written before the row is filled.
        GSApi::local().Edit([own = league](PlayerData& player) { player.uAccountData.league = own; });
        row.SetData(std::make_shared<ItemGlobalRankList::Entry>(0, Rival({{"rank", place}})));
        // The names of all visible marks are joined, so two at once would read "uphold" and fail.
        EXPECT_EQ(std::string(Shows(row.widNextUp) ? "up" : "") + (Shows(row.widNextHold) ? "hold" : "") +
                      (Shows(row.widNextDown) ? "down" : ""),
                  next);
        // Medal i belongs to place i + 1, so from place 4 on none may show.
        for (int i : {0, 1, 2}) EXPECT_EQ(Shows(row.widMedals[i]), place == i + 1);

        // The expected reward is asked of the server, with a default one where the place earns
        // nothing.
        const CReward reward = GSApi::local().GetLeagueRankReward(place).value_or(CReward{});
        EXPECT_EQ(Shows(row.widRewardCoin), reward.rt == TYPE_REWARD::coin);
        EXPECT_EQ(Shows(row.widRewardCube), reward.rt == TYPE_REWARD::cube);
    }
}

TEST(ALeagueRow, KeepsNothingOfThePlayerBefore) {
    Visit visit;
    auto& row = Place<ItemGlobalRankList>("Scene/PanelItems/ItemGlobalRankList");
    // The uid "-1" stands for the player just as the real one does.
    for (const std::string& uid : {G.ME->uid, std::string("-1")}) {
        row.SetData(std::make_shared<ItemGlobalRankList::Entry>(0, Rival({{"uid", uid}, {"country", "kr"}})));
        EXPECT_TRUE(Shows(row.sprMyRank) && Shows(row.sprFlag));
        // The rival's usual uid "77" is not the player's, and this country has no flag, so both
        // marks must go from the same row.
        row.SetData(std::make_shared<ItemGlobalRankList::Entry>(0, Rival({{"country", "atlantis"}})));
        EXPECT_FALSE(Shows(row.sprMyRank) || Shows(row.sprFlag));
    }
}

TEST(ARewardRow, LeavesAnAmountOfNothingBlankAndKnowsThePlayersPlace) {
    Visit visit;
    auto& row = Place<ItemRankRewardList>("Scene/PanelItems/ItemRankRewardList");
    const auto entry = std::make_shared<ItemRankRewardList::Entry>(2);
    // An amount of 0 must leave the label blank and not print a zero.
    entry->reward = DReward(TYPE_REWARD::coin, 0, 0);
    // Equal to the entry's own number, so the row counts as the player's place and shows its
    // second state.
    entry->myRankDataID = 2;
    row.SetData(entry);
    EXPECT_EQ(row.lblRewardAmt->text(), "");
    EXPECT_TRUE(!Shows(row.stateList[0]) && Shows(row.stateList[1]));
}

TEST(ATournamentSlot, IsLeftByItsWinner) {
    Visit visit;
    auto& slot = Place<ItemTournamentUser>("Scene/PanelItems/ItemTournamentUser");
    const auto marks = [&](bool isLastRecord, bool show, bool isWinner) {
        // The uid is "-1" in all three calls, but the player's mark shows in the last one, where
        // isLastRecord is set.
        slot.Init(Rival({{"uid", "-1"}}), isLastRecord);
        slot.SetResult(show, isWinner, true);
        return fmt::format("me {:d}, face {:d}, won {:d}, lost {:d}, later {:d}", Shows(slot.widMe),
                           Shows(slot.widProfile), Shows(slot.widWin), Shows(slot.widLoose), Shows(slot.widWinPrev));
    };
    // With a result on show, the winner's face leaves the slot and the loser's stays. When show is
    // false, even a winner gets no mark and keeps the face.
    EXPECT_EQ(marks(false, true, true), "me 0, face 0, won 1, lost 0, later 0");
    EXPECT_EQ(marks(false, true, false), "me 0, face 1, won 0, lost 1, later 1");
    EXPECT_EQ(marks(true, false, true), "me 1, face 1, won 0, lost 0, later 0");
}

TEST(TheGameServicesButtons, OpenTheirScreens) {
    Visit visit;
    PutContent("templates/Pair.yaml", R"(
components: {GameSocialButton2: }
children:
  btnAchievement: {base: UI/RoundButton, position: [-200, 0, 0]}
  btnLeaderboard: {base: UI/RoundButton, position: [200, 0, 0]}
)");
    Place<GameSocialButton2>("Pair");
    for (const std::string card : {"Achievement", "Leaderboard"}) {
        visit.Tap("btn" + card);
        // The achievements card has a plural name while its button has not, so the "s" is added
        // for that one.
        visit.Until("card opened " + card + (card == "Achievement" ? "s" : ""));
        // Half a second on either side lets one card settle before it is closed, and go before the
        // next button is tapped.
        RunSeconds(0.5);
        visit.Escape();
        RunSeconds(0.5);
    }
}

TEST(TheGameServicesButtons, SlideOutAndDoWhatTheyAreGiven) {
    Visit visit;
    PutContent("templates/Drawer.yaml", R"(
components:
  GameSocialButton: {moveTween: Rank, alphaTween: Img_1, btnAchievement: , btnLeaderboard: }
  AccountRankButton:
children:
  btnMain: {base: UI/RoundButton, with: {onClick: OnClick_Main}, position: [-300, 0, 0]}
  Rank:
    base: UI/RoundButton
    components: {TweenPosition: {from: 0, to: [200, 0, 0], duration: 0.2, enabled: false}}
    children:
      Img_1: {base: UI/Sprite, active: false, components: {TweenAlpha: {from: 0, to: 1, enabled: false}}}
      Img_1_ios: {base: UI/Sprite}
)");
    auto& button = Place<AccountRankButton>("Drawer");
    const Object& rank = *button.object().FindChild("Rank");
    // The template has these the other way round, Img_1 off and Img_1_ios on, so the component
    // must have swapped them itself.
    EXPECT_TRUE(Shows(rank.FindChild("Img_1")) && !Shows(rank.FindChild("Img_1_ios")));
    int taps = 0;
    button.Init([&] { ++taps; });
    // The first tap slides the rank button out to 200 and the second brings it back to 0. The
    // slide takes 0.2 seconds, so it is over before the check, and the button must take a tap at
    // both ends, which makes two.
    for (float x : {200, 0}) {
        visit.Tap("btnMain");
        RunSeconds(0.5);
        EXPECT_EQ(rank.localPosition().x, x);
        visit.Tap("Drawer/Rank");
        RunSeconds(0.2);
    }
    EXPECT_EQ(taps, 2);
}
