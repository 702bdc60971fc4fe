#include "server/rules/EventRules.h"

#include "model/enums/Progress.h"
#include "server/rules/RewardRules.h"
#include "server/state/Counting.h"

namespace EventRules {

List GetEventData(const ServerRequest& request) {
    const UAccountData& account = request.account();
    const Dict event{
        {"remain", 0},  // it never ends
        {"et", static_cast<int>(TYPE_EVENT::attend)},
        {"st", static_cast<int>(TYPE_EVENT_SCORE::day)},
        {"step", account.eventScore},
        {"score", account.eventScore},
        {"new", List{ClaimableReward(request.tables, account) ? account.eventReward + 1 : 0}},
        {"items", request.tables.EVENT_REWARDS_JSON},
    };
    return List{event};
}

void IncrEvents(ServerRequest& request, int amount) {
    UAccountData& account = request.account();
    const int step = ClampedSum(account.eventScore, amount);
    account.eventScore = step >= 1 && step <= std::ssize(request.tables.EVENT_REWARDS) ? step : 1;
    account.eventReward = account.eventScore - 1;
}

std::optional<CReward> ClaimableReward(const GameTables& tables, const UAccountData& account) {
    const int reached = account.eventReward;
    if (reached < 0 || reached >= std::ssize(tables.EVENT_REWARDS) || reached == account.eventClaim) return {};
    return tables.EVENT_REWARDS[reached].ToReward();
}

Reply ClaimReward(ServerRequest& request) {
    const std::optional<CReward> reward = ClaimableReward(request.tables, request.account());
    if (!reward) return Refused;
    RewardRules::AddReward(request, *reward);
    request.account().eventClaim = request.account().eventReward;
    return Dict();
}

Dict ClaimEventRewards(ServerRequest& request) {
    return {{"events", GetEventData(request)}};
}

}  // namespace EventRules
