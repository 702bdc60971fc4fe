#include "server/rules/CrazyRules.h"

#include "server/balance/RewardTables.h"
#include "server/rules/LoadoutRules.h"
#include "server/rules/Plays.h"
#include "server/rules/QuestRules.h"
#include "server/rules/RewardRules.h"
#include "server/state/Counting.h"

namespace CrazyRules {
namespace {

using RewardRules::SetLuckyRewards;

constexpr int StagesPerRun = 4;

bool Exists(const ServerRequest& request, int crazyId) {
    return crazyId >= 1 && crazyId <= std::ssize(request.tables.CRA_CHAPTERS);
}

bool WasCompleted(const ServerRequest& request, int crazyId) {
    const UCraStageResultData* progress = request.player.uCraStageData.crazyResults.Find(crazyId);
    return progress && progress->clear == 1;
}

/// What completing the chapter would grant now.
CReward CompletionReward(const ServerRequest& request, int crazyId) {
    const CCrazyChapter& chapter = request.tables.CRA_CHAPTERS.at(crazyId - 1);
    return WasCompleted(request, crazyId) ? chapter.laterReward() : chapter.firstReward();
}

}  // namespace

int GetCrazyStageMapId(const CCrazyChapter& chapter, int stageId) {
    const int maps[StagesPerRun] = {chapter.s1, chapter.s2, chapter.s3, chapter.s4};
    return maps[stageId >= 1 && stageId <= StagesPerRun ? stageId - 1 : 0];
}

Dict GetCrazyLobbyMap(const GameTables& tables, int crazyId) {
    return Plays::Map(tables.CRA_CHAPTERS.at(crazyId - 1).m);
}

Dict GetCrazyStageMap(const GameTables& tables, int crazyId, int stageId) {
    return Plays::Map(GetCrazyStageMapId(tables.CRA_CHAPTERS.at(crazyId - 1), stageId));
}

List GetCrazyList(const ServerRequest& request) {
    List states;
    for (int crazyId = 1; Exists(request, crazyId); ++crazyId) {
        const bool isOpen = request.account().stars >= request.tables.CRA_CHAPTERS[crazyId - 1].up;
        states.Add(fmt::format("{}:{}", crazyId, !isOpen ? 0 : WasCompleted(request, crazyId) ? 2 : 1));
    }
    return states;
}

std::optional<Dict> GetCrazyInfo(ServerRequest& request, int crazyId, CCrazyDirtOp op) {
    crazyId = std::max(crazyId, 1);
    if (!Exists(request, crazyId)) return std::nullopt;

    UCraStageResultData& progress = request.player.uCraStageData.GetResult(crazyId);
    if (op == CCrazyDirtOp::Set) progress.dirt = 1;
    if (op == CCrazyDirtOp::Check && progress.dirt == 1) UpdateCrazyProgress(request, crazyId, CCrazyProgressOp::Fail);

    const Dict stageMap = GetCrazyStageMap(request.tables, crazyId, ClampedSum(progress.step, 1));
    return Dict{
        {"id", crazyId},
        {"map", GetCrazyLobbyMap(request.tables, crazyId)},
        {"total", StagesPerRun},
        {"step", progress.step},
        {"dirt", progress.dirt},
        {"pstep", progress.pstep},
        {"first", WasCompleted(request, crazyId) ? 0 : 1},
        {"reward", CompletionReward(request, crazyId).ToJson()},
        {"stage", Dict{{"id", stageMap["id"]}, {"heart", Plays::Energy}, {"map", stageMap}}},
    };
}

bool UpdateCrazyProgress(ServerRequest& request, int crazyId, CCrazyProgressOp op) {
    using enum CCrazyProgressOp;
    UCraStageResultData& progress = request.player.uCraStageData.GetResult(crazyId);
    progress.dirt = 0;
    if (op == Fail) progress.pstep = std::exchange(progress.step, 0);
    if (op == Retry) progress.step = std::exchange(progress.pstep, 0);
    if (op != Clear) return false;

    progress.pstep = 0;
    progress.step = ClampedSum(progress.step, 1);
    if (progress.step < StagesPerRun) return false;
    progress = {.clear = 1};
    return true;
}

bool Resume(ServerRequest& request, int crazyId) {
    if (!Exists(request, crazyId) || request.player.uCraStageData.GetResult(crazyId).pstep == 0) return false;
    UpdateCrazyProgress(request, crazyId, CCrazyProgressOp::Retry);
    return true;
}

Reply PrepareCrazyMode(ServerRequest& request, int crazyId) {
    const std::optional<Dict> chapter = GetCrazyInfo(request, crazyId, CCrazyDirtOp::Check);
    if (!chapter) return Refused;
    return Dict{{"stage", *chapter}, {"lucky", SetLuckyRewards(request, TYPE_AD_SCENE::gameReady)}};
}

Reply StartCrazyMode(ServerRequest& request, int crazyId, std::string_view boost) {
    const std::optional<Dict> chapter = GetCrazyInfo(request, crazyId, CCrazyDirtOp::Set);
    if (!chapter || !LoadoutRules::CanStart(request, boost)) return Refused;
    Dict reply{{"stage", *chapter}};
    LoadoutRules::Equip(request, boost, reply);
    return reply;
}

Reply ReportCrazyModeResult_Clear(ServerRequest& request, int crazyId, int coin) {
    if (!Exists(request, crazyId) || coin < 0) return Refused;
    const Dict before = *GetCrazyInfo(request, crazyId, CCrazyDirtOp::None);
    const CReward prize = CompletionReward(request, crazyId);
    const bool completed = UpdateCrazyProgress(request, crazyId, CCrazyProgressOp::Clear);

    request.account().IncrMoney(coin, 0, 0);
    const std::vector<CReward> drawn = RewardRules::AddDraws(request, Balance::CRA_CLEAR_REWARDS, Plays::DrawsPerWin);
    const List prizes = completed ? List{RewardRules::AddReward(request, prize).ToJson()} : List();
    QuestRules::IncrQuestScore(request, QuestType::craClear, 1);

    return Dict{
        {"nqc", QuestRules::GetNewClearedQuests(request)},
        {"stage", before},
        {"coin", coin},
        {"rewardGame", ToJsonList(drawn)},
        {"rewardLobby", prizes},
        {"lucky", SetLuckyRewards(request, TYPE_AD_SCENE::craClear, drawn)},
    };
}

Reply ReportCrazyModeResult_Fail(ServerRequest& request, int crazyId, int coin) {
    if (!Exists(request, crazyId) || coin < 0) return Refused;
    const Dict before = *GetCrazyInfo(request, crazyId, CCrazyDirtOp::None);
    UpdateCrazyProgress(request, crazyId, CCrazyProgressOp::Fail);
    request.account().IncrMoney(coin, 0, 0);
    return Dict{{"stage", before}, {"coin", coin}};
}

}  // namespace CrazyRules
