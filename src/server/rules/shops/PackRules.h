// The event shop: a free box, "no ads", a car and a pet for bubes, and the store's packs. The box, the car and the pet
// change every ten minutes, and a purchase gives what the player saw last, however long ago that was.
#pragma once

#include "server/rules/ServerRequest.h"

#include <string_view>

namespace PackRules {

OfferKeys OfferKeysAt(int now);
/// Seconds until the offers change.
int GetProdPackRemainTime(int now);

// The same keys always give the same offer.
List GetProdPackFreeRewards(OfferKeys keys);
Dict GetProdPackBubeCar(const GameTables& tables, OfferKeys keys);
Dict GetProdPackBubePet(const GameTables& tables, OfferKeys keys);

Dict GetProdPackNoAds(const UAccountData& account);
/// All packs as they stand now; these become the offers that the player has seen.
List GetProdPacks(ServerRequest& request);

Dict GetEventShopProducts(ServerRequest& request);
/// `keys` count only when the shop has not been listed since the program started. An id that is no pack buys nothing,
/// and succeeds.
Reply BuyEvent(ServerRequest& request, int pid, OfferKeys keys);

/// The pack behind a product of the store, if an account can have it only once.
std::optional<int> OneTimePackOf(std::string_view sid);
/// Notes a one-time pack as bought, without granting what it holds.
void NotePurchase(ServerRequest& request, int pid);
/// The device and the account both note "no ads", and whichever has lost it learns it again from the other: the account
/// after an older cloud save, the device after a damaged file.
void RecallNoAds(ServerRequest& request, bool isKnownToDevice);

}  // namespace PackRules
