// The eight counters that grow back with time: three play keys and five item keys (free tickets). No timer runs; each
// request begins by catching up. Purchases and rewards may take a counter above its maximum, where it rests.
#pragma once

#include "server/rules/ServerRequest.h"

namespace KeyRules {

void CheckKeys(ServerRequest& request);
void CheckGameKey(UKeyData& key, const CKeySetting& setting, int now);
void CheckItemKey(UKeyData& key, const CKeySetting& setting, int now);

// A negative amount spends, down to 0; `Balance::INCR_KEY_MAX` sets the counter to its maximum.
void IncrGameKey(ServerRequest& request, TYPE_REWARD type, int amount);
void IncrItemKey(ServerRequest& request, TYPE_REWARD type, int amount);
/// Spends one item key. False when the player has none.
bool UseTicket(ServerRequest& request, TYPE_REWARD type);

/// Seconds until the daily counters are refilled, at UTC midnight.
int TodayRemain(int now);

/// Play keys of kind 1, 2 or 3, for cubes.
Reply BuyKey(ServerRequest& request, int kind);

}  // namespace KeyRules
