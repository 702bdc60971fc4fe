// The draw of a car or a pet, for a ticket or for money. A player's first draws come from a slot with a gift in it.
#pragma once

#include "server/rules/ServerRequest.h"

namespace GachaRules {

/// Null for a number that is no slot.
const std::vector<CReward>* GetGatchaSlot(const GameTables& tables, int id);

Dict GetGatchaShopProducts(ServerRequest& request);
/// `gt` is 1 for a car, 2 for a pet.
Reply BuyGatcha(ServerRequest& request, int gt);

}  // namespace GachaRules
