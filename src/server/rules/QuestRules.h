// Quests: five counters, each with a ladder of rising limits. A quest is shown when it is the next of its ladder,
// cleared when the counter reaches its limit, and closed when its reward has been claimed.
#pragma once

#include "server/rules/ServerRequest.h"

namespace QuestRules {

void IncrQuestScore(ServerRequest& request, QuestType type, int amount);
/// Counts cars and pets, duplicates too.
void IncrQuestScoreFromReward(ServerRequest& request, const CReward& granted);
void CheckQuest(ServerRequest& request);

void AddClearedQuest(ServerRequest& request, int questId);
/// The reply's "nqc": the ids that this request has cleared, between commas.
std::string GetNewClearedQuests(const ServerRequest& request);
int GetQuestRewardCount(const UQuestData& quests);
/// The reply's "badge".
Dict GetBadges(const UQuestData& quests);
/// The reply of a claim or a purchase: "badge" and "nqc", then its own keys.
Dict WithQuestNews(const ServerRequest& request, const Dict& own);

Dict GetQuestProgress(ServerRequest& request);
Reply ClaimQuestRewards(ServerRequest& request, int questId);

}  // namespace QuestRules
