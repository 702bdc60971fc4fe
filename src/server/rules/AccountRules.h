// Signing in to the device's one account, and choosing its car and pet.
#pragma once

#include "server/rules/ServerRequest.h"

#include <string_view>

namespace AccountRules {

/// A visit with the clock ahead leaves times that would stop the keys, the wheel and the races until that date comes
/// round again. So none may lie further ahead than its own length.
void HoldTimes(UAccountData& account, int now);

/// `platforms` are the player's linked identities, "type|id" between "@". A type that is no number is refused.
Reply CheckAccounts(const CAccountData& device, std::string_view platforms);

/// What is not given stays. A unit must exist, but need not be owned.
Reply ChangeCharacter(ServerRequest& request, std::optional<int> car, std::optional<int> pet);

/// From the JSON of an account file: the numbers of cars and pets, then cubes, coins, bubes, stars and stage.
/// All 0 for a text that is no account.
std::array<int, 7> GetAccountInfo(std::string_view json);

}  // namespace AccountRules
