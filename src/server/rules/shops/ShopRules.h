// The coin shop and the cube shop, and the two things that are bought in the middle of a play.
#pragma once

#include "server/rules/ServerRequest.h"

namespace ShopRules {

/// The cubes for an ad, then the store's packs.
List GetProdCubes(const ServerRequest& request);

Dict GetCubeShopProducts(ServerRequest& request);
Dict GetCoinShopProducts(ServerRequest& request);

// A `pcode` is the number of a pack in its shop, from 1.
Reply BuyCoin(ServerRequest& request, int pcode);
/// The store has charged the player already.
Reply BuyCube(ServerRequest& request, int pcode);
/// At least so many coins, for whole cubes.
Reply BuyCoinAmount(ServerRequest& request, int amount);

// For an item, or else for cubes.
Reply BuyRevive(ServerRequest& request, int price);
Reply BuyRetryCrazyMode(ServerRequest& request, int crazyId);

}  // namespace ShopRules
