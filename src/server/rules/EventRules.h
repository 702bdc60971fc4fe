// The one event, a ladder of attendance: each day with a visit to the lobby climbs a step, whose reward can be claimed
// until the next is reached. After the last step it begins again.
#pragma once

#include "server/rules/ServerRequest.h"

namespace EventRules {

constexpr bool HasEvents() {
    return true;
}

/// A list of that one event.
List GetEventData(const ServerRequest& request);
void IncrEvents(ServerRequest& request, int amount);

/// As the ladder lists it. None when the step reached is the one that was claimed last, even in an earlier round.
std::optional<CReward> ClaimableReward(const GameTables& tables, const UAccountData& account);
/// Grants that reward. The reply is empty.
Reply ClaimReward(ServerRequest& request);

/// Only lists the event, in spite of its name.
Dict ClaimEventRewards(ServerRequest& request);

}  // namespace EventRules
