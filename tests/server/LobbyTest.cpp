// The lobby, crazy mode and the attendance event, as the client's records read them.
#include "ServerFixture.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DBadge.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DEventList.h"
#include "model/records/DPrice.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DSpin.h"
#include "model/records/DVisit.h"

#include <climits>

namespace {

struct Lobbies : SignedIn {
    // Two signs of a first visit must agree: the flag in the visit record and the single entry of
    // event data, which is absent otherwise. Asking counts as the visit, so a second call on the
    // same day gives false.
    static bool IsFirstVisit() {
        const Dict reply = Ask(Lobby);
        DVisit visit;
        visit.UpdateByJson(reply["visit"].AsDict());
        EXPECT_EQ(reply["evdata"].AsList().size(), visit.isFirstAccessDaily ? 1u : 0u);
        return visit.isFirstAccessDaily;
    }

    // The reply is dropped; the request is made for its effect on the account and on the records
    // in G.
    void VisitTomorrow() {
        clock->utc += Day;
        Ask(Lobby);
    }

    /// The cleared stages of the first chapter's run, and those that a retry would bring back.
    static std::pair<int, int> CrazyRun() {
        G.LOBBY_CRA->UpdateByJson(Ask(&GSApiImpl::GetCrazyLobby, First)["cra"].AsDict());
        return {G.LOBBY_CRA->stageToClear, G.LOBBY_CRA->lastFailedStage};
    }

    static inline const Dict First{{"crazy", 1}, {"coin", 7}};
};

}  // namespace

TEST_F(Lobbies, OneReplyFillsAllOfTheLobbysRecords) {
    GSApi::local().Test_UnlockStages(19);
    Dict reply = Ask(Lobby, {{"chapter", 2}, {"crazy", 2}});
    EXPECT_EQ(Keys(reply), "ppt kmx badge hasEvent adv cra rac visit spin evdata rewardLeague");
    EXPECT_EQ(G.PRICE->retryCrazy.price, 15);
    EXPECT_EQ(G.BATTERY->GetMax(TYPE_BATTERY::race), 5);
    EXPECT_EQ(G.SPIN->items.size(), 8u);

    DAdventureLobby& adventure = *G.LOBBY_ADV;
    adventure.UpdateByJson(reply["adv"].AsDict());
    EXPECT_EQ(
        std::tuple(adventure.openedChapterId, adventure.stageLimit, adventure.GetChapterStar(2), adventure.map->file),
        std::tuple(2, Balance::LAST_STAGE, 27, "2"));

    DCrazyLobby& crazy = *G.LOBBY_CRA;
    crazy.UpdateByJson(reply["cra"].AsDict());
    EXPECT_EQ(std::tuple(crazy.id, crazy.stageLimit, crazy.map->id, crazy.stage->id, crazy.stage->map->file),
              std::tuple(2, 4, "102", 20021, "20021"));
    EXPECT_EQ(crazy.crazyList.size(), 10u);
    EXPECT_EQ(crazy.GetState(2), CrazyChapterState::Play);
    EXPECT_EQ(crazy.GetState(3), CrazyChapterState::Lock);

    G.LOBBY_RAC->UpdateByJson(reply["rac"].AsDict());
    EXPECT_EQ(std::tuple(G.LOBBY_RAC->week, G.LOBBY_RAC->rank, G.LOBBY_RAC->reset), std::tuple(1, -1, 0));
    EXPECT_EQ(reply["rewardLeague"], Value(Dict{{"new", 1}, {"reward", ""}}));

    // Stage 20 is the first one past the 19 unlocked; clearing it opens chapter 3.
    for (int play = 0; play < 10; ++play) Ask(Clear, Play(20));
    reply = Ask(Lobby);
    EXPECT_EQ(At(reply, "adv.openedChapter"), 3);
    EXPECT_EQ(At(reply, "cra.curr.id"), 1);
    EXPECT_GT(G.BADGE->quest, 0);
}

TEST_F(Lobbies, AVisitCountsOnceForEachLaterUtcDay) {
    EXPECT_FALSE(IsFirstVisit());
    // The fixture's clock begins at noon UTC: half a day less one is still the same date, and one
    // more reaches midnight.
    clock->utc += Day / 2 - 1;
    EXPECT_FALSE(IsFirstVisit());
    clock->utc += 1;
    EXPECT_TRUE(IsFirstVisit());
    Restart();
    EXPECT_FALSE(IsFirstVisit());
    // A day earlier is no new visit, yet once the lobby has been asked there, the following day
    // counts as later again.
    clock->utc -= Day;
    EXPECT_FALSE(IsFirstVisit());
    clock->utc += Day;
    EXPECT_TRUE(IsFirstVisit());
}

TEST_F(Lobbies, EachDaysRewardIsClaimedOnceAndTheLadderGoesRound) {
    GSApiLocal& server = GSApi::local();
    EXPECT_FALSE(server.ClaimEventRewards_Direct());

    VisitTomorrow();
    ASSERT_EQ(G.EVENT->infos.size(), 7u);
    EXPECT_TRUE(G.EVENT->infos[0].earned && G.EVENT->infos[0].isNew && !G.EVENT->infos[1].earned);
    EXPECT_EQ(server.ClaimEventRewards_Direct()->amount, 500);
    EXPECT_EQ(Stored("rud.dat")["coin"], 800);
    EXPECT_FALSE(server.ClaimEventRewards_Direct());
    EXPECT_EQ(At(Ask(Bare(&GSApiImpl::ClaimEventRewards)), "events.0.new.0"), 0);
    EXPECT_EQ(G.MONEY->coin, 800);

    // The first visit stood on step 1. Seven more go through 2 to 7 and back to 1, the step
    // already claimed, so a claim must wait for the visit after them, which reaches step 2.
    for (int day = 2; day <= 8; ++day) VisitTomorrow();
    EXPECT_EQ(G.EVENT->step, 1);
    EXPECT_FALSE(server.ClaimEventRewards_Direct()) << "it is still the step that was claimed last";
    VisitTomorrow();
    EXPECT_EQ(server.ClaimEventRewards_Direct()->type, TYPE_REWARD::booster1);
}

TEST_F(Lobbies, AnEventStepOffTheLadderGrantsNothingAndBeginsAnew) {
    for (int step : {7, INT_MAX, -5}) {
        // The stored claim of -1 equals none of the tried steps, so nothing is refused here for
        // having been claimed already.
        SetAccount({{"eventReward", step}, {"eventScore", step}, {"eventClaim", -1}});
        EXPECT_FALSE(GSApi::local().ClaimEventRewards_Direct());
        EXPECT_EQ(At(Ask(Bare(&GSApiImpl::ClaimEventRewards)), "events.0.new.0"), 0);
        VisitTomorrow();
        EXPECT_EQ(G.EVENT->step, 1);
    }
}

TEST_F(Lobbies, FourClearsInARowCompleteACrazyChapter) {
    // The first completion pays reward type 2 and the second type 1, in the lobby reward of the
    // last step; the three steps before it pay none there.
    for (const char* prize : {R"([{"rt":2,"rp":0,"ra":20}])", R"([{"rt":1,"rp":0,"ra":300}])"}) {
        for (int step = 0; step < 4; ++step) {
            const Dict start = Ask(&GSApiImpl::StartCrazyMode, First);
            EXPECT_EQ(Keys(start), "stage boost car pet ss fs");
            EXPECT_EQ(At(start, "stage.stage.id"), 20011 + step);

            const Dict reply = Ask(CrazyClear, First);
            EXPECT_EQ(At(reply, "stage.step"), step);
            EXPECT_EQ(DReward::ParseList(reply["rewardGame"].AsList()).size(), 3u);
            EXPECT_EQ(reply["lucky"], reply["rewardGame"]);
            EXPECT_EQ(reply["rewardLobby"].AsText(), step == 3 ? prize : "[]");
        }
    }
    Ask(CrazyFail, First);
    EXPECT_EQ(At(Ask(Lobby), "cra.list.0"), "1:2");
    // Two rounds of four clears make 8; the failed run adds nothing.
    EXPECT_EQ(Stored("rqt.dat")["progCraClear"], 8);
    EXPECT_EQ(G.BATTERY->GetCount(TYPE_BATTERY::crazy), 5);
}

TEST_F(Lobbies, AFailedOrAbandonedCrazyRunCanBeResumedOnce) {
    const Operation buyRetry = &GSApiImpl::BuyRetryCrazyMode;
    SetAccount({{"cube", 14}});
    Ask(CrazyFail, First);
    // A run that fails before any clear leaves nothing to bring back, so the ad is refused.
    ExpectRefused(&GSApiImpl::ReportWatchAd, {{"scene", 6}, {"pcode", 1}});

    Ask(CrazyClear, First);
    Ask(CrazyClear, First);
    EXPECT_EQ(At(Ask(CrazyFail, First), "stage.step"), 2);
    // The run is back at 0, and the 2 cleared stages wait to be brought back.
    EXPECT_EQ(CrazyRun(), std::pair(0, 2));
    // One cube less than the price of 15, so buying is refused and the ad has to bring the run
    // back.
    SetAccount({{"cube", 14}});
    ExpectRefused(buyRetry, First);
    WatchAd(TYPE_AD_SCENE::retryCrazy, 1);
    EXPECT_EQ(CrazyRun(), std::pair(2, 0));

    SetAccount({{"cube", 30}, {"itemRetryCrazy", Dict{{"cnt", 1}}}});
    // Refused in spite of enough cubes and a retry item, because the run already stands at 2 and
    // nothing is lost.
    ExpectRefused(buyRetry, First);
    // A run counts as abandoned when the game restarts after its start. The first retry uses the
    // stored item and leaves 30 cubes; the second finds no item and pays 15.
    for (int cubesLeft : {30, 15}) {
        Ask(&GSApiImpl::StartCrazyMode, First);
        Restart();
        EXPECT_EQ(At(Ask(&GSApiImpl::PrepareCrazyMode, First), "stage.pstep"), 2);
        EXPECT_EQ(Ask(buyRetry, First)["result"], 1);
        EXPECT_EQ(CrazyRun(), std::pair(2, 0));
        EXPECT_EQ(G.MONEY->cube, cubesLeft);
    }
}

TEST_F(Lobbies, ChaptersThatDoNotExistAreRefused) {
    clock->utc += Day;  // a refused lobby must not use up the day's visit
    const Operation looks[] = {Lobby, &GSApiImpl::GetCrazyLobby, &GSApiImpl::PrepareCrazyMode,
                               &GSApiImpl::StartCrazyMode};
    // There are ten crazy chapters, so 11 is the first past the end.
    for (const Operation& look : looks) ExpectRefused(look, {{"crazy", 11}});
    for (int chapter : {-1, Balance::LAST_CHAPTER + 2}) ExpectRefused(Lobby, {{"chapter", chapter}});
    ExpectRefused(&GSApiImpl::StartCrazyMode, {{"crazy", 1}, {"boost", "1"}});

    for (const Operation& report : {CrazyClear, CrazyFail, Operation(&GSApiImpl::BuyRetryCrazyMode)}) {
        for (int chapter : {0, -1, 11, INT_MIN}) ExpectRefused(report, {{"crazy", chapter}});
        // The chapter is valid here, so the negative coin count alone is the ground for refusal.
        ExpectRefused(report, {{"crazy", 1}, {"coin", -1}});
    }
    EXPECT_TRUE(IsFirstVisit());
}

TEST(CrazyResults, AResultStaysWhereItIsWhileOthersAreAdded) {
    UCraStageData data;
    // The address must hold while the data grows, so that a reference from GetResult stays usable.
    // A container that moves its elements on growth, as a vector does, would fail here once the 98
    // later results are added.
    const UCraStageResultData* first = &data.GetResult(1);
    for (int chapter = 2; chapter < 100; ++chapter) data.GetResult(chapter);
    EXPECT_EQ(first, &data.GetResult(1));
}
