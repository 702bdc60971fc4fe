/*
 * Feeds server replies to the records of the game's modes and checks what they make of them:
 * limits, sums, order, progress and remaining time. Many tests send a second, shorter reply to the
 * same record, because a reply may leave fields out and the record then has to keep, recompute or
 * drop what it had. Some records also join the reply with rows and texts that ModelFixture
 * provides, so the ids used here have to match its tables.
 */
#include "ModelFixture.h"
#include "core/time/TimeUtil.h"
#include "model/PlimboUtil.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DEventList.h"
#include "model/records/DGameResult.h"
#include "model/records/DProgress.h"
#include "model/records/DQuest.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DScore.h"
#include "model/records/DVisit.h"
#include "model/settings/UserStorage.h"

namespace {

using ModeRecords = ModelFixture;
using testing::ElementsAre;

TEST_F(ModeRecords, OnlyOneIsATrueFlag) {
    // The number 1, the text "1" and 1.0 are read as set, while 2 and the text "true" are not. The
    // value is printed on failure, as the loop would otherwise hide which one it was.
    for (Value sent : List{1, "1", 1.0, 0, 2, true, "true"}) {
        DVisit visit;
        visit.UpdateByJson({{"first", sent}});
        EXPECT_EQ(visit.isFirstAccessDaily, sent == 1 || sent == "1" || sent == 1.0) << sent.AsText();
    }
}

TEST_F(ModeRecords, TheAdventureSumsItsStarsByChapter) {
    DAdventureLobby lobby;
    lobby.UpdateByJson(Json(R"({"lastChapter": 20, "spc": 10, "stage": ["1:3:1", "10:2:2", "11:1:0", "201:3:0"]})"));
    // 20 chapters of 10 stages make 200 stages, at 3 stars each 600, or 30 for a chapter.
    EXPECT_EQ(std::tuple(lobby.stageLimit, lobby.starLimit, lobby.chapterStarLimit), std::tuple(200, 600, 30));
    // The list is indexed by stage id, so slot 0 is spare and 200 is the last index. The result of
    // stage 201 lies beyond it and is dropped.
    EXPECT_EQ(lobby.stageStarList.size(), 201);

    // This reply leaves out spc, so the earlier 10 is used again: 21 chapters make 210 stages.
    lobby.UpdateByJson(Json(R"({"lastChapter": 21, "map": {"id": 2, "file": 2}})"));
    EXPECT_EQ(std::pair(lobby.stageLimit, lobby.map->file), std::pair(210, std::string("2")));
    // Stages 1 and 10 give chapter 1 its 3 + 2 stars, and stage 11 gives chapter 2 its one.
    // Chapter 21 has none, as the result for 201 came before there was room for it.
    EXPECT_EQ(std::tuple(lobby.GetChapterStar(1), lobby.GetChapterStar(2), lobby.GetChapterStar(21)),
              std::tuple(5, 1, 0));
    // The third part of a result must be 1 to count as cleared, so the 2 of stage 10 does not. An
    // id far outside the list gives false and no error.
    EXPECT_EQ(std::tuple(lobby.IsMissionCleared(1), lobby.IsMissionCleared(10), lobby.IsMissionCleared(999)),
              std::tuple(true, false, false));
}

TEST_F(ModeRecords, ResultsAreKeptEvenWhenAChapterHasNoStages) {
    DAdventureLobby lobby;
    // With 0 stages per chapter no stage can be assigned to a chapter, yet the result itself must
    // still be stored.
    lobby.UpdateByJson(Json(R"({"lastChapter": 20, "spc": 0, "stage": ["1:3:1"]})"));
    EXPECT_EQ(std::pair(lobby.GetStageStar(1), lobby.GetChapterStar(1)), std::pair(3, 0));
}

TEST_F(ModeRecords, StagesAndChaptersAgree) {
    for (int perChapter : {10, 7}) {
        // With 7 per chapter, chapter 2 runs from stage 8 to 14, and 15 already belongs to chapter
        // 3. A size other than 10 shows up code that has 10 built in.
        DAdventureLobby::STAGE_PER_CHAPTER = perChapter;
        for (int chapter : {1, 2, 20}) {
            EXPECT_EQ(PlimboUtil::GetChapterID(PlimboUtil::GetFirstStageID(chapter)), chapter);
            EXPECT_EQ(PlimboUtil::GetChapterID(PlimboUtil::GetFinalStageID(chapter)), chapter);
            EXPECT_EQ(PlimboUtil::GetChapterID(PlimboUtil::GetFinalStageID(chapter) + 1), chapter + 1);
        }
    }
}

TEST_F(ModeRecords, SelectingAStageStopsAtTheLastOne) {
    DAdventureLobby lobby;
    lobby.UpdateByJson(Json(R"({"lastChapter": 20, "spc": 10})"));
    // 250 is brought down to the limit of 20 * 10, and the ids in G follow the stage that was
    // really chosen. The fixture has a row for stage 200.
    lobby.SetStage(250);
    EXPECT_EQ(std::tuple(lobby.stage->id, G.stageId, G.chapterId), std::tuple(200, 200, 20));
}

TEST_F(ModeRecords, AStageJoinsItsRowAndTheReply) {
    DAdventureStage stage(12);
    // The chapter's name comes from the row of stage 12, the mode from the reply. The mission type
    // -2 is split into its kind and a false isGT.
    stage.UpdateByJson(Json(R"({"mode": 12, "time": 41250, "starMission": [100, "200", 300],
        "reward": [{"rt": 1, "rp": 0, "ra": 50}],
        "mission": {"type": -2, "limit": 30, "clear": 1, "rt": 1, "rp": 0, "ra": 9}})"));
    EXPECT_EQ(std::tuple(stage.chapterName, stage.gameMode, stage.time),
              std::tuple("Meadow", TYPE_GAME_MODE::adventureBoss, 41250));
    const DAdventureMission& goal = *stage.mission;
    EXPECT_EQ(std::tuple(goal.type, goal.isGT, goal.limit, goal.isClear, goal.reward.amount),
              std::tuple(TYPE_ADVENTURE_MISSION::coinItem, false, 30, true, 9));

    // The mode is not carried over from the earlier reply and falls back to adventure, while the
    // star scores and the rewards are kept.
    stage.UpdateByJson({{"star", 2}});
    EXPECT_EQ(stage.gameMode, TYPE_GAME_MODE::adventure);
    EXPECT_THAT(stage.starMission, ElementsAre(100, 200, 300));
    EXPECT_EQ(stage.rewards.size(), 1);
}

TEST_F(ModeRecords, TheCrazyChapterListComesOnlyWithACurrentChapter) {
    DCrazyLobby lobby;
    // The part after the colon is the chapter's state. Step 3 of 4 leaves a stage to come, and the
    // name is looked up by the current id 2.
    lobby.UpdateByJson(Json(R"({"list": ["1:2", "2:1", "3:0"],
        "curr": {"id": 2, "total": 4, "step": 3, "reward": {"rt": 1, "rp": 0, "ra": 20}, "stage": {"id": 20024}}})"));
    EXPECT_EQ(std::tuple(lobby.name, lobby.hasNextStage(), lobby.stage->id), std::tuple("Wobble Block", true, 20024));
    EXPECT_EQ(UserStorage::Game::lastPlacedCrazyChapterID(), 2);

    // Without curr the list is ignored, so 9 stays unknown with state None. The step is still
    // taken, and 4 of 4 leaves no next stage.
    lobby.UpdateByJson(Json(R"({"list": ["9:1"], "step": 4})"));
    EXPECT_THAT(lobby.crazyList, ElementsAre(1, 2, 3));
    EXPECT_EQ(std::tuple(lobby.IsComplete(1), lobby.IsComplete(), lobby.hasNextStage()),
              std::tuple(true, false, false));
    EXPECT_EQ(std::pair(lobby.GetState(3), lobby.GetState(9)),
              std::pair(CrazyChapterState::Lock, CrazyChapterState::None));
    EXPECT_EQ(lobby.reward->amount, 20);
    // No row exists for chapter 99, and the lookup throws instead of leaving a lobby without a
    // name.
    EXPECT_THROW(lobby.UpdateByJson({{"id", 99}}), std::out_of_range);
}

// A recording is split at the at signs: the second part holds car and pet, here 3 and 5, and the
// rest are the actions. Empty parts are dropped, which leaves go and jump.
Dict Ghost(const char* file, double milliseconds, const char* recording = "9@i|3|5@go@@jump@") {
    return {{"file", file}, {"time", milliseconds}, {"ghost", recording}};
}

Dict Race(const List& ghosts) {
    return {{"id", 5},      {"heart", 6},       {"type", 1},    {"ghostMax", ghosts.size()},
            {"gfiles", ""}, {"ghosts", ghosts}, {"map", Dict()}};
}

std::string StartingOrder(const DRaceStage& race) {
    std::string files;
    for (const auto& ghost : race.ghostUsers) files += ghost->filename;
    return files;
}

TEST_F(ModeRecords, GhostsStartInTheOrderOfTheirExactTimes) {
    // Sent slowest first. Cut to whole milliseconds, a, b and c would all be 39250 and their order
    // would be left to chance, so the fraction has to count.
    DRaceStage race(Race({Ghost("d", 41500), Ghost("c", 39250.8), Ghost("b", 39250.4), Ghost("a", 39250)}));
    EXPECT_EQ(StartingOrder(race), "abcd");

    DUserGhost &fastest = *race.ghostUsers.front(), &slowest = *race.ghostUsers.back();
    EXPECT_EQ(std::tuple(fastest.time, fastest.carMid, fastest.petMid), std::tuple(39.25f, 3, 5));
    EXPECT_THAT(fastest.ghostData, ElementsAre("go", "jump"));
    // A ghost that has finished is ahead of one that has not, whatever their recorded times say.
    slowest.SetFinish(50);
    EXPECT_TRUE(slowest.IsAheadOf(fastest));
    EXPECT_FALSE(fastest.IsAheadOf(slowest));
}

TEST_F(ModeRecords, TheRaceGoesOnWithoutGhostsWhoseRecordingsAreBroken) {
    // x has no part for car and pet, y lacks the pet, and the car of z is not a number. Each costs
    // one complaint and its place, so ghostMax falls from the 4 that were sent to 1.
    DRaceStage race(Race({Ghost("x", 1, "9"), Ghost("a", 2), Ghost("y", 3, "9@i|3@go"), Ghost("z", 4, "9@i|car|5")}));
    EXPECT_EQ(StartingOrder(race), "a");
    EXPECT_EQ(race.ghostMax, 1);
    EXPECT_EQ(TakeComplaints().size(), 3);
}

TEST_F(ModeRecords, TheLeagueKeepsTheLastRaceAndCountsPastItsEnd) {
    DRaceLobby league;
    // The reset is a point in time that passed 5 seconds ago. The remaining time goes below zero
    // instead of stopping there, and the second reply, which has no reset, leaves it alone.
    league.UpdateByJson({{"stage", Race({})}, {"reset", TimeUtil::GetTimeStamp() - 5}});
    league.UpdateByJson(Json(R"({"rank": 2, "ranks": [{"uid": 8, "id": "m1", "created": 4}]})"));
    EXPECT_EQ(std::pair(league.stage->id, league.remainTime()), std::pair(5, -5));
    ASSERT_EQ(league.ranks.size(), 1);
    EXPECT_EQ(std::pair(league.ranks[0]->msgId, league.ranks[0]->msgCreated), std::pair(std::string("m1"), 0));

    // The lap time is sent in milliseconds, and the users are counted from the ghosts, even empty
    // ones.
    DRaceRecord past(Json(R"({"recorded": 1, "map": 5, "rank": 2, "laptime": 83456, "ghosts": [{}, {}]})"));
    EXPECT_EQ(std::pair(past.laptime, past.users), std::pair(83.456f, 2));
}

TEST_F(ModeRecords, AResultJoinsItsLogsAndSumsItsScores) {
    DGameResult result;
    result.Init({.gameScore = 100, .bonusScore = 20, .heartScore = 3}, 41.5f, 7, 2);
    result.AppendActionLog("A");
    result.AppendActionLog("B");
    // The score is the sum 100 + 20 + 3, and the separator stands between log entries, not before
    // the first.
    EXPECT_EQ(std::pair(result.score(), result.actionLog), std::pair(123, std::string("A[/]B")));

    std::vector<DFieldItem> items;
    Reading::Require(Json(R"({"fs": [{"id": 4, "r": 30, "d": 8}]})"), "fs", items);
    EXPECT_EQ(std::tuple(items.at(0).type, items.at(0).ratio, items.at(0).duration),
              std::tuple(TYPE_ITEM::magnet, 30, 8));
}

TEST_F(ModeRecords, AQuestThatIsNoLongerOpenIsComplete) {
    DQuest quest(Json(R"({"id": 1, "score": 3, "limit": 10})"));
    EXPECT_FLOAT_EQ(quest.progress, 0.3f);
    // The copied quest has no score or limit of its own, so 3 and 10 stay. Its status alone makes
    // the progress 1, where dividing would still give 0.3.
    quest.CopyFrom(DQuest(1, TYPE_QUEST_STATUS::clear));
    EXPECT_EQ(std::tuple(quest.score, quest.limit, quest.progress), std::tuple(3, 10, 1));
}

TEST_F(ModeRecords, AnEventMarksItsEarnedAndItsNewSteps) {
    List steps;
    for (int cond : {1, 2, 5}) steps.Add(Dict{{"rt", 1}, {"rp", 0}, {"ra", 10}, {"cond", cond}});
    DEventList event;
    event.UpdateByJson({{"remain", 3600}, {"step", 2}, {"new", List{2}}, {"items", steps}});
    // An empty reply must leave the steps, their marks and the remaining time as they are.
    event.UpdateByJson({});

    std::vector<std::tuple<int, bool, bool>> seen;
    for (const DEvent& step : event.infos) seen.emplace_back(step.cond, step.earned, step.isNew);
    EXPECT_THAT(seen, ElementsAre(std::tuple(1, true, false), std::tuple(2, true, true), std::tuple(5, false, false)));
    RunSeconds(1);
    // The result is 3598 and not 3599, because a second that has begun is no longer counted as
    // left.
    EXPECT_EQ(event.remainTime(), 3598);

    // No time left means the cached event is gone, yet the score in the same reply is still read.
    event.UpdateByJson({{"remain", 0}, {"score", 3}});
    EXPECT_EQ(std::tuple(event.hasCache(), event.score, event.remainTime()), std::tuple(false, 3, 0));
}

TEST_F(ModeRecords, ATimedBarStaysWithinItsEnds) {
    DProgressPercent bar(2);
    bar.cur = 3;
    // 3 of 2 is held at 1, and a total of 0 counts as full instead of being divided by.
    EXPECT_EQ(bar.p(), 1);
    EXPECT_EQ(DProgressPercent(0).p(), 1);
}

}  // namespace
