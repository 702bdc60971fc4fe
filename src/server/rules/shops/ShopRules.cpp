/*
 * Builds the product lists of both shops and carries out purchases. A purchase is answered with
 * Refused when its arguments are out of range or the payment fails, and otherwise with a Dict. Two
 * private helpers do the paying: one turns cubes into coins, the other takes an item or cubes for
 * going on with a play.
 */
#include "server/rules/shops/ShopRules.h"

#include "server/balance/Basics.h"
#include "server/balance/Shops.h"
#include "server/rules/CrazyRules.h"
#include "server/rules/KeyRules.h"
#include "server/rules/Paying.h"
#include "server/state/Counting.h"

#include <cmath>

namespace ShopRules {
namespace {

// Payment comes first, so a refused one leaves the coins as they were.
Reply Exchange(ServerRequest& request, int cubes, int coins) {
    if (!Paying::Pay(request.account(), TYPE_MONEY::cube, cubes)) return Refused;
    request.account().IncrMoney(coins, 0, 0);
    return Dict();
}

Reply BuyAnotherGo(ServerRequest& request, TYPE_REWARD item, int cubes) {
    if (!Paying::UseItemOrPay(request.account(), item, TYPE_MONEY::cube, cubes)) return Refused;
    return Dict{{"result", 1}};
}

}  // namespace

List GetProdCubes(const ServerRequest& request) {
    const bool hasTicket = request.account().cube4H.cnt > 0;
    Dict forAnAd = Balance::PROD_CUBE_FREE();
    // With a ticket in hand there is nothing to wait for; without one the entry is locked and
    // carries the time from TodayRemain.
    forAnAd.Set("remain", hasTicket ? 0 : KeyRules::TodayRemain(request.now));
    forAnAd.Set("lock", hasTicket ? 0 : 1);

    List products{forAnAd};
    for (const Value& pack : Balance::PROD_CUBE()) products.Add(pack);
    return products;
}

Dict GetCubeShopProducts(ServerRequest& request) {
    return {{"items", GetProdCubes(request)}};
}

Dict GetCoinShopProducts(ServerRequest&) {
    return {{"items", Balance::PROD_COIN()}};
}

Reply BuyCoin(ServerRequest& request, int pcode) {
    // Pack numbers start at 1 and the tables at 0, hence the check of both ends before the index
    // is formed.
    if (pcode < 1 || pcode > std::ssize(Balance::PROD_COIN_AMOUNT)) return Refused;
    return Exchange(request, Balance::PROD_COIN_PRICE[pcode - 1], Balance::PROD_COIN_AMOUNT[pcode - 1]);
}

Reply BuyCube(ServerRequest& request, int pcode) {
    if (pcode < 1 || pcode > std::ssize(Balance::PROD_CUBE_AMOUNT)) return Refused;
    request.account().IncrMoney(0, 0, Balance::PROD_CUBE_AMOUNT[pcode - 1]);
    return Dict();
}

Reply BuyCoinAmount(ServerRequest& request, int amount) {
    constexpr int Rate = Balance::PROD_COIN_PER_CUBE_PRICE;
    if (amount < 0) return Refused;
    const int cubes = static_cast<int>(std::ceil(static_cast<float>(amount) / Rate));
    // The cubes are rounded up and the coins follow from them: at a Rate of 100, asking for 250
    // costs 3 cubes and brings 300. The 64-bit product is clamped, as rounding up can pass
    // INT_MAX.
    return Exchange(request, cubes, ClampedSum(0, std::int64_t{cubes} * Rate));
}

Reply BuyRevive(ServerRequest& request, int price) {
    if (price < 0) return Refused;
    return BuyAnotherGo(request, TYPE_REWARD::revive, price);
}

Reply BuyRetryCrazyMode(ServerRequest& request, int crazyId) {
    // A chapter that cannot be resumed is refused before anything is paid.
    if (!CrazyRules::Resume(request, crazyId)) return Refused;
    return BuyAnotherGo(request, TYPE_REWARD::retryCrazy, Balance::PROD_RETRY_CRAZY_PRICE);
}

}  // namespace ShopRules
