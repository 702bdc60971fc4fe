// The client's side of the results and of the lobby, against the real server.
#include "driver/shortcut/Shortcut.h"
#include "engine/object/Scene.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DEventList.h"
#include "model/records/DMoney.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "play/Game.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "server/requests/ChapterInfoRequest.h"
#include "server/requests/RequestAdventureResult.h"
#include "server/requests/RequestCrazyResult.h"
#include "support/Testing.h"
#include "ui/PopupControl.h"

namespace {

namespace Stored = UserStorage::Game;

// Every test starts signed in and with a finished run: 500 points, 65.5 seconds and 7 coins. The
// requests read the run from Game.result, so a test changes what is reported by changing that
// result before it asks.
struct Requests : testing::Test {
    Requests() {
        Shortcut::SignIn();
        Game.result = MakeChecked<DGameResult>();
        Game.result->Init({.gameScore = 500}, 65.5f, 7, 1);
        // Neither refused clear leads to the race lobby, so a later change to Stage or Crazy is
        // visible as a change.
        G.lobbyBeginType = LobbySceneType::Race;
    }

    // A refusal fails the test here, so a test that expects one has to call the lobby request
    // itself.
    void AskForLobby(int chapter) {
        lobby.RequestInfo(
            chapter, 0, [](CheckedPtr<DMap> stages, CheckedPtr<DMap> crazy) { EXPECT_TRUE(stages && crazy); },
            [] { ADD_FAILURE(); });
    }

    // Puts the server's progress and the client's choice in step. The unlocking comes before the
    // request for the lobby, since the reply has to show the new progress.
    void Select(int stage, int cleared) {
        GSApi::local().Test_UnlockStages(cleared);
        G.LOBBY_ADV->InitStage(stage);
        G.ME->chapterIdBeforAdv = G.chapterId;
        AskForLobby(G.chapterId);
    }

    ChapterInfoRequest lobby;
};

TEST_F(Requests, AClearNotesWhatItOpens) {
    struct Case {
        // Stage 3 with 2 cleared is a first clear and opens the next stage; stage 2 with 3 cleared
        // is a replay and opens nothing. Stage 10 ends a chapter, so its first clear opens a
        // chapter too, and 200 is the last stage, with nothing after it to open.
        int stage, cleared;
        bool opensStage, opensChapter, endsGame;
    };
    for (const Case each : {Case{3, 2, true, false, false},
                            {2, 3, false, false, false},
                            {10, 9, true, true, false},
                            {10, 10, false, false, false},
                            {200, 199, false, false, true}}) {
        SCOPED_TRACE(each.stage);
        Select(each.stage, each.cleared);
        RequestAdventureClear::Request();
        EXPECT_EQ(G.isNewAdvStageOpen, each.opensStage);
        EXPECT_EQ(G.isNewAdvChapterOpen, each.opensChapter);
        EXPECT_EQ(G.isFinalStageCleardFirst, each.endsGame);
        // A replay must not lower the progress: stage 2 with 3 cleared stays at 3.
        EXPECT_EQ(G.ME->finalClearedStageId, std::max(each.stage, each.cleared));
        // Asserted rather than expected, because the reply is dereferenced after the loop.
        ASSERT_TRUE(RequestAdventureClear::response);
    }
    // The reply holds the time in whole milliseconds: 65.5 seconds become 65500.
    EXPECT_EQ((*RequestAdventureClear::response)["stage"].AsDict()["time"].AsInt(), 65500);
}

TEST_F(Requests, AReportTellsTheWholeRun) {
    // Takes the server's place, keeps the parameters as text and answers with an empty reply.
    struct Listener : GSApiImpl {
        void ReportAdventureModeResult(bool, const DRequestParam& rp, OnSuccess onSuccess, OnError) override {
            heard = rp.ToString();
            onSuccess({});
        }
        std::string heard;
    };
    Select(3, 2);
    Game.gameMode = TYPE_GAME_MODE::adventure;
    Game.txData = "run7";
    Game.usedBoost = "101";
    Game.result->star = 2;
    Game.result->mission = "1";
    Game.result->reviveWatch = "Y";
    Game.result->logCount = "4,3,1,0,2,1,5";
    auto server = std::make_unique<Listener>();
    // The reference is taken before the pointer is moved away; the listener itself stays where it
    // is, so what it heard can still be read.
    const Listener& listener = *server;
    // Only after Select, which needs the local server for its stages and its lobby.
    GSApi::Use(std::move(server));
    RequestAdventureClear::Request();
    // Score, time and coins come from the fixture. Only the watched revive was set, so the other
    // one is reported as N.
    EXPECT_EQ(listener.heard,
              "tx=run7 , pm=11 , stage=3 , car=1 , pet=1 , boost=101 , score=500 , time=65.500 , coin=7 , star=2 , "
              "mission=1 , rvw=Y , rvm=N , lc=4,3,1,0,2,1,5 , ");
}

TEST_F(Requests, AFailureKeepsItsCoins) {
    Select(1, 0);
    const int before = G.MONEY->coin;
    std::string answer;
    // Folds the four arguments of the callback into one text: "true false 7 true" is a success
    // without a retry, 7 coins and a reply.
    const auto note = [&](bool success, bool retry, int coin, CheckedPtr<Dict> reply) {
        answer = fmt::format("{} {} {} {}", success, retry, coin, bool(reply));
    };
    RequestAdventureFail::RequestInfo(note);
    EXPECT_EQ(answer, "true false 7 true");
    EXPECT_EQ(G.MONEY->coin, before + 7);

    // The server refuses a negative number of coins. The callback still has to come, with no coins
    // and no reply, and the loading sign has to be closed again.
    Game.result->coin = -1;
    RequestAdventureFail::RequestInfo(note);
    EXPECT_EQ(answer, "false false 0 false");
    EXPECT_FALSE(PopupControl::IsMiniLoadingOpened());
}

TEST_F(Requests, ARefusedClearLeavesNoOldReplyAndLeadsToItsLobby) {
    Select(1, 0);
    DRequestParam rp;
    // A crazy stage has to be prepared, and its reply put into the lobby record, before it can be
    // reported as cleared.
    rp.Add("crazy", G.LOBBY_CRA->id);
    GSApi::impl().PrepareCrazyMode(rp, [](const Dict& reply) { G.LOBBY_CRA->UpdateByJson(reply["stage"].AsDict()); },
                                   {});
    RequestAdventureClear::Request();
    RequestCrazyClear::RequestInfo();
    // Both replies must exist first, or the refusals below would have nothing old to drop.
    EXPECT_TRUE(RequestAdventureClear::response && RequestCrazyClear::response);
    AskForLobby(1);
    EXPECT_EQ(G.LOBBY_CRA->stageToClear, 1);
    bool hasFailed = false;
    CrazyFailInfoRequest::Request([&](const Dict&) { hasFailed = true; });
    EXPECT_TRUE(hasFailed);

    Game.result->coin = -1;
    RequestAdventureClear::Request();
    EXPECT_EQ(G.lobbyBeginType, LobbySceneType::Stage);
    RequestCrazyClear::RequestInfo();
    EXPECT_EQ(G.lobbyBeginType, LobbySceneType::Crazy);
    EXPECT_FALSE(RequestAdventureClear::response || RequestCrazyClear::response);
}

TEST_F(Requests, TheLobbyFillsItsRecordsAndCatchesUpOnOpenedChapters) {
    // The stored list starts empty and a reward is left over, so that the one lobby reply has both
    // something to add and something to clear away.
    Stored::openedChapterIds.Set({});
    G.promotionRewards.emplace_back();
    // With 20 stages cleared the third chapter is open, and all three entries have to be caught up
    // on at once.
    Select(21, 20);
    EXPECT_EQ(G.LOBBY_ADV->openedChapterId, 3);
    EXPECT_THAT(Stored::openedChapterIds(), testing::ElementsAre(0, 1, 2));
    EXPECT_EQ(Stored::lastEnteredChapterId(), 3);
    EXPECT_TRUE(G.promotionRewards.empty());

    std::string heard;
    lobby.RequestCrazyInfo(G.LOBBY_CRA->id, [&](CheckedPtr<DMap> map) { heard += map ? "map " : "none "; }, {});
    // A chapter of -1 is refused. Both answers are in the text right after the calls, as the local
    // server replies before they return.
    lobby.RequestInfo(-1, 0, {}, [&] { heard += "refused"; });
    EXPECT_EQ(heard, "map refused");
}

TEST_F(Requests, TheLeaguesLastWeekIsAnnouncedToThoseWhoRacedUntilTheyHaveSeenIt) {
    AskForLobby(1);
    // Hands a reply straight to the lobby. Its fields are parted by bars: score 120, rank 4, the
    // reward as JSON or nothing, then the old league 2 and the new league 3.
    const auto hear = [&](const char* reward) {
        lobby.OnLobby({{"rewardLeague", Dict{{"new", 1}, {"reward", reward}}}});
    };
    hear("120|4||2|3");
    EXPECT_FALSE(G.leagueRestart || G.leagueRewardOpen);

    Stored::leaguePlay.Set(true);
    // The flag alone does not silence the news; it counts only together with the current week, as
    // the last case shows.
    Stored::leagueRewardOpen.Set(true);  // in an earlier week
    hear(R"(120|4| {"rt":1,"rp":0,"ra":50} |2|3)");
    EXPECT_TRUE(G.leagueRestart && G.leagueRewardOpen);
    EXPECT_EQ(
        std::tuple(G.prevLeagueScore, G.prevLeagueRank, G.prevLeagueReward->amount, G.prevLeagueOld, G.prevLeagueNew),
        std::tuple(120, 4, 50, 2, 3));
    // An empty reward field has to clear the reward of the reply before it, not leave the 50 in
    // place.
    hear("120|4||2|3");
    EXPECT_FALSE(G.prevLeagueReward);

    Stored::leagueRewardWeek.Set(G.LOBBY_RAC->week);
    Stored::leagueRewardOpen.Set(true);
    hear("120|4||2|3");
    EXPECT_FALSE(G.leagueRewardOpen);
}

}  // namespace
