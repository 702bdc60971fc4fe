/*
 * Runs the adventure mode's rules: it describes stages, prepares and starts runs, and settles
 * their results. Preparing, starting and reporting check their input first and refuse what fails.
 * A clear compares the run with the earlier result, stores the new one, and then pays rewards,
 * counts quests and builds the reply. A failure pays its coins but stores no result.
 */
#include "server/rules/AdventureRules.h"

#include "server/balance/Basics.h"
#include "server/balance/RewardTables.h"
#include "server/rules/LoadoutRules.h"
#include "server/rules/Plays.h"
#include "server/rules/QuestRules.h"
#include "server/rules/RewardRules.h"
#include "server/state/Counting.h"

namespace AdventureRules {
namespace {

using Balance::STAGES_PER_CHAPTER;
using RewardRules::SetLuckyRewards;

constexpr int MostStars = 3;

// The last stage of a chapter. 0 would also divide without remainder, hence the first test.
bool IsBoss(int stageId) {
    return stageId > 0 && stageId % STAGES_PER_CHAPTER == 0;
}

// Ids start at 1 while the table starts at 0. The lookups by `stageId - 1` rely on this check.
bool Exists(const ServerRequest& request, int stageId) {
    return stageId >= 1 && stageId <= std::ssize(request.tables.ADV_STAGES);
}

// The time must convert to milliseconds, because the clear report later dereferences that result
// without another test.
bool MakesSense(const ClearedPlay& play) {
    return play.score >= 0 && play.coin >= 0 && play.star >= 0 && play.star <= MostStars &&
           Plays::Milliseconds(play.seconds);
}

// `achieved` is 1 once the mission has been done, and the later reward is then shown in place of
// the first.
Dict Mission(const CAdventureStage& stage, int achieved) {
    Dict mission = (achieved == 1 ? stage.laterMissionReward() : stage.firstMissionReward()).ToJson();
    mission.Set("type", stage.mt);
    mission.Set("limit", stage.mp);
    mission.Set("clear", achieved);
    return mission;
}

Dict RankMe(int score) {
    return {{"adv_rank", 1}, {"adv_score", score}};
}

struct Winnings {
    std::vector<CReward> game;  // one draw for each star
    std::vector<CReward> mission;
    std::vector<CReward> lobby;
};

// The lists hold what AddReward returns, so the reply tells what was really granted. The lobby
// reward comes with the first clear alone, and only where the stage's `rt` is above 0. The stage
// must exist, as the lookup is unchecked.
Winnings GrantWinnings(ServerRequest& request, const ClearedPlay& play, bool isFirstClear) {
    const CAdventureStage& stage = request.tables.ADV_STAGES[play.stage - 1];
    const RewardTable& table = isFirstClear ? Balance::ADV_FIRST_CLEAR_REWARDS : Balance::ADV_CLEAR_REWARDS;
    const auto grant = [&](auto& list, const CReward& reward) {
        list.push_back(RewardRules::AddReward(request, reward));
    };

    Winnings won{RewardRules::AddDraws(request, table, play.star)};
    if (play.mission) grant(won.mission, isFirstClear ? stage.firstMissionReward() : stage.laterMissionReward());
    if (isFirstClear && stage.rt > 0) grant(won.lobby, stage.lobbyReward());
    return won;
}

/// The crazy chapter that the last `starGain` stars have opened, or 0.
int NewCrazyChapter(const ServerRequest& request, int starGain) {
    // Relies on the account's stars already including the gain. If the chapters need 0, 10 and 30
    // stars, a gain of 3 that leads to 31 compares chapter 3 with chapter 2 at 28 stars, and gives
    // 3. The same gain leading to 35 gives 0.
    const int stars = request.account().stars;
    const int open = GetLastUnlockedCrazyId(request.tables, stars);
    return open > GetLastUnlockedCrazyId(request.tables, ClampedSum(stars, -starGain)) ? open : 0;
}

}  // namespace

// If a chapter had 20 stages, 1 to 20 would give 1 and 21 would give 2. Ids below 1 count as stage
// 1.
int ConvertAdventureStageIdToChapterId(int stageId) {
    return (std::max(stageId, 1) - 1) / STAGES_PER_CHAPTER + 1;
}

TYPE_GAME_MODE ConvertAdventureStageIdToGameMode(int stageId) {
    return IsBoss(stageId) ? TYPE_GAME_MODE::adventureBoss : TYPE_GAME_MODE::adventure;
}

// A boss stage counts the following chapter as open: with 20 stages to a chapter, stage 19 gives 1
// and stage 20 gives 2.
int CalcOpenedAdventureChapterId(int stageId) {
    return ConvertAdventureStageIdToChapterId(stageId) + (IsBoss(stageId) ? 1 : 0);
}

// Counts the chapters ahead of the first one that needs more stars, so the table must be in rising
// order of `up`. With 0, 10 and 30 needed, 12 stars give 2. When none is locked, the count is the
// whole table; the result is never below 1.
int GetLastUnlockedCrazyId(const GameTables& tables, int stars) {
    const auto& chapters = tables.CRA_CHAPTERS;
    const auto locked =
        std::ranges::find_if(chapters, [&](const CCrazyChapter& chapter) { return chapter.up > stars; });
    return std::max(1, static_cast<int>(locked - chapters.begin()));
}

Dict GetAdventureLobbyMap(int chapterId) {
    return Plays::Map(chapterId);
}

Dict GetAdventureStageMap(int stageId) {
    return Plays::Map(stageId);
}

Dict GetAdventureStageInfo(const ServerRequest& request, int stageId) {
    // An id outside the table throws here, so callers check it with Exists beforehand.
    const CAdventureStage& stage = request.tables.ADV_STAGES.at(stageId - 1);
    const UAdvStageResultData* stored = request.player.uAdvStageData.stages.Find(stageId);
    // An uncleared stage is described by a default result with its time set to 0, even if a record
    // of it is stored.
    const UAdvStageResultData best = stored && stored->isCleared() ? *stored : UAdvStageResultData{.time = 0};
    return {
        {"id", stageId},
        {"chapter", ConvertAdventureStageIdToChapterId(stageId)},
        {"map", GetAdventureStageMap(stageId)},
        {"mode", static_cast<int>(ConvertAdventureStageIdToGameMode(stageId))},
        {"heart", Plays::Energy},
        {"starMission", List{stage.s1, stage.s2, stage.s3}},
        {"mission", Mission(stage, best.mission)},
        {"reward", List{stage.lobbyReward().ToJson()}},
        {"first", stored ? 0 : 1},
        {"score", best.score},
        {"time", best.time},
        {"star", best.star},
    };
}

Reply PrepareAdventureMode(ServerRequest& request, int stageId) {
    if (!Exists(request, stageId)) return Refused;
    return Dict{
        {"stage", GetAdventureStageInfo(request, stageId)},
        {"rankMe", RankMe(0)},
        {"lucky", SetLuckyRewards(request, TYPE_AD_SCENE::gameReady)},
    };
}

Reply StartAdventureMode(ServerRequest& request, int stageId, std::string_view boost) {
    // Everything is checked before Equip is called, so a refused start equips nothing.
    if (!Exists(request, stageId) || !LoadoutRules::CanStart(request, boost)) return Refused;
    Dict reply{{"stage", GetAdventureStageInfo(request, stageId)}};
    LoadoutRules::Equip(request, boost, reply);
    return reply;
}

Reply ReportAdventureModeResult_Clear(ServerRequest& request, const ClearedPlay& play) {
    if (!Exists(request, play.stage) || !MakesSense(play)) return Refused;

    UAdvStageData& results = request.player.uAdvStageData;
    // A copy, taken before Update changes the stored result. The first clear, the star gain and
    // the `scoreUpdated` flag are all judged by it.
    const UAdvStageResultData before = results.GetResult(play.stage);
    // Only stars beyond the earlier best count: 3 after 2 gains 1, and 1 after 3 gains 0. The
    // clamp keeps the gain from going negative.
    const int starGain = play.star - std::clamp(before.star, 0, play.star);
    const int milliseconds = *Plays::Milliseconds(play.seconds);
    results.Update(play.stage, true, play.score, milliseconds, play.star, play.mission ? 1 : 0);
    // Has to follow Update, because the progress is taken from the stored results.
    request.account().UpdateAdventureProgress(results);

    request.account().IncrMoney(play.coin, 0, 0);
    const Winnings won = GrantWinnings(request, play, !before.isCleared());
    // Quest scores rise before the reply is built, so that the newly cleared quests listed there
    // can include those that this run completed.
    QuestRules::IncrQuestScore(request, QuestType::advClear, 1);
    if (starGain > 0) QuestRules::IncrQuestScore(request, QuestType::starTotal, starGain);

    return Dict{
        {"nqc", QuestRules::GetNewClearedQuests(request)},
        {"stage", GetAdventureStageInfo(request, play.stage)},
        {"scoreUpdated", before.isCleared() && play.score > before.score ? 1 : 0},
        {"coin", play.coin},
        {"rewardGame", ToJsonList(won.game)},
        {"rewardMission", ToJsonList(won.mission)},
        {"rewardLobby", ToJsonList(won.lobby)},
        {"crazy", NewCrazyChapter(request, starGain)},
        {"rankMe", RankMe(play.score)},
        {"lucky", SetLuckyRewards(request, TYPE_AD_SCENE::advClear, won.game)},
    };
}

// The stage and the score in the reply are those of the earlier result, since a failed run does
// not touch it.
Reply ReportAdventureModeResult_Fail(ServerRequest& request, int stageId, int coin) {
    if (!Exists(request, stageId) || coin < 0) return Refused;
    request.account().IncrMoney(coin, 0, 0);
    return Dict{
        {"stage", GetAdventureStageInfo(request, stageId)},
        {"coin", coin},
        {"rankMe", RankMe(request.player.uAdvStageData.GetResult(stageId).score)},
        {"lucky", SetLuckyRewards(request, TYPE_AD_SCENE::advFail)},
    };
}

}  // namespace AdventureRules
