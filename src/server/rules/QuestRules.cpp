/*
 * Turns growing counters into quests whose rewards can be claimed. IncrQuestScore raises a counter
 * and has CheckQuest_ walk that type's ladder, which records quest states in the player's
 * uQuestData and newly cleared ids in the request. GetBadges and GetNewClearedQuests build the
 * news of a reply from those two places. ClaimQuestRewards grants through RewardRules::AddReward,
 * which calls back into IncrQuestScoreFromReward, so a claim can itself clear quests.
 */
#include "server/rules/QuestRules.h"

#include "core/collections/ArrayExtensions.h"
#include "model/enums/Progress.h"
#include "server/rules/RewardRules.h"

namespace QuestRules {
namespace {

struct Quest {
    QuestType type;
    int limit;
    CReward reward;
};

/// None for an id that no ladder has, as a file saved under other tables may hold.
std::optional<Quest> FindQuest(const GameTables& tables, int questId) {
    const std::optional<QuestType> type = Balance::QuestTypeOf(questId);
    if (!type) return std::nullopt;
    const CQuestInfo& ladder = *tables.GetQuestInfo(*type);
    // The ladder's lists run in parallel: the position of the id also finds its limit and its
    // reward.
    const int rung = Zelkin::ArrayExtension::IndexOf(ladder.ids, questId);
    if (rung < 0) return std::nullopt;
    return Quest{*type, ladder.limits[rung], ladder.rewards[rung]};
}

UQuestStatusData& Show(UQuestData& quests, int questId) {
    UQuestStatusData* status = quests.GetStatus(questId);
    return status ? *status : quests.items.emplace_back(UQuestStatusData{questId});
}

/// Clears every quest whose limit is reached and shows the one after them.
void CheckQuest_(ServerRequest& request, QuestType type) {
    const CQuestInfo* ladder = request.tables.GetQuestInfo(type);
    if (!ladder) return;
    UQuestData& quests = request.player.uQuestData;
    for (size_t rung = 0; rung < ladder->ids.size(); ++rung) {
        // The entry is made before the limit is tested, which is how the next quest comes to be
        // shown. With limits 10, 20 and 30 and a score of 25, the first two are cleared and the
        // third is added open, where the walk ends.
        UQuestStatusData& status = Show(quests, ladder->ids[rung]);
        if (ladder->limits[rung] > quests.GetScore(type)) return;
        // A closed quest still has clear at 1, so it is passed over here and keeps its close mark.
        if (status.clear == 1) continue;
        status = {.id = status.id, .clear = 1};
        AddClearedQuest(request, status.id);
    }
}

TYPE_QUEST_STATUS Status(const UQuestStatusData& item) {
    if (item.close == 1) return TYPE_QUEST_STATUS::close;
    return item.clear == 1 ? TYPE_QUEST_STATUS::clear : TYPE_QUEST_STATUS::open;
}

}  // namespace

void IncrQuestScore(ServerRequest& request, QuestType type, int amount) {
    request.player.uQuestData.IncrScore(type, amount);
    CheckQuest_(request, type);
}

void IncrQuestScoreFromReward(ServerRequest& request, const CReward& granted) {
    using enum TYPE_REWARD;
    if (granted.rt == car || granted.rt == carGatcha) IncrQuestScore(request, QuestType::unitCarGet, 1);
    if (granted.rt == pet || granted.rt == petGatcha) IncrQuestScore(request, QuestType::unitPetGet, 1);
}

void CheckQuest(ServerRequest& request) {
    for (QuestType type : Balance::QUEST_TYPES) CheckQuest_(request, type);
}

void AddClearedQuest(ServerRequest& request, int questId) {
    std::vector<int>& cleared = request.clearedQuestIds;
    if (!Zelkin::ArrayExtension::Contains(cleared, questId)) cleared.push_back(questId);
}

std::string GetNewClearedQuests(const ServerRequest& request) {
    return ArrayExtensions::Join(request.clearedQuestIds, ",");
}

int GetQuestRewardCount(const UQuestData& quests) {
    return static_cast<int>(std::ranges::count_if(quests.items, &UQuestStatusData::isClaimable));
}

Dict GetBadges(const UQuestData& quests) {
    return {{"quest", GetQuestRewardCount(quests)}};
}

Dict WithQuestNews(const ServerRequest& request, const Dict& own) {
    // Both are read at this moment, so the granting has to be done before the call.
    Dict reply{{"badge", GetBadges(request.player.uQuestData)}, {"nqc", GetNewClearedQuests(request)}};
    for (const auto& [key, value] : own) reply.Set(key, value);
    return reply;
}

Dict GetQuestProgress(ServerRequest& request) {
    CheckQuest(request);
    const UQuestData& quests = request.player.uQuestData;
    List items;
    for (const UQuestStatusData& item : quests.items) {
        const std::optional<Quest> quest = FindQuest(request.tables, item.id);
        if (!quest) continue;
        const TYPE_QUEST_STATUS status = Status(item);
        // The counter runs on past a limit, so a finished quest reports its limit: at 25, a quest
        // of 10 shows 10 and an open one of 30 shows 25.
        const int score = status == TYPE_QUEST_STATUS::open ? quests.GetScore(quest->type) : quest->limit;
        items.Add(
            Dict{{"id", item.id}, {"status", static_cast<int>(status)}, {"score", score}, {"limit", quest->limit}});
    }
    return {{"nqc", GetNewClearedQuests(request)}, {"items", items}};
}

Reply ClaimQuestRewards(ServerRequest& request, int questId) {
    UQuestStatusData* status = request.player.uQuestData.GetStatus(questId);
    const std::optional<Quest> quest = FindQuest(request.tables, questId);
    if (!status || !status->isClaimable() || !quest) return Refused;

    // Written before the grant, because AddReward may add quests to the list that status points
    // into; the pointer must not be used after it.
    status->close = 1;
    const CReward granted = RewardRules::AddReward(request, quest->reward);  // a car or pet may clear further quests
    return WithQuestNews(request, {{"reward", List{granted.ToJson()}}});
}

}  // namespace QuestRules
