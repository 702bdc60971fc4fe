/*
 * Builds the event shop and sells from it. Rotating offers are not stored but worked out from two
 * keys, one for the day and one for the ten minutes within it, so the same keys bring back the
 * same offer. Showing the shop renews and remembers the keys; buying uses the remembered ones, so
 * the player gets what was on show even if the time has moved on since. Purchases that can be made
 * once are noted in the account, from where they lock the pack.
 */
#include "server/rules/shops/PackRules.h"

#include "core/collections/ListExtensions.h"
#include "core/time/TimeUtil.h"
#include "server/balance/Basics.h"
#include "server/balance/Shops.h"
#include "server/rules/KeyRules.h"
#include "server/rules/Paying.h"
#include "server/rules/RewardRules.h"

namespace PackRules {
namespace {

using ListExtensions::Has;
using RotatingOffer = std::optional<OfferKeys> OfferCache::*;

constexpr int OfferSeconds = 600;

/// Each day has its own order, through which the offers go round.
auto OnOffer(auto candidates, OfferKeys keys) {
    // Seeded with the day alone, so the order is the same at each call and only mKey moves through
    // it. The candidates come by value, which leaves the table in its own order.
    engine::Random ofTheDay(keys.dKey);
    return ListExtensions::Get(ListExtensions::Shuffle(candidates, ofTheDay), keys.mKey);
}

Dict BubePack(Dict pack, TYPE_REWARD type, const CProdPackBubeReward& unit) {
    // The pack is a copy of the template, so the shared one keeps its fields.
    pack.Set("name", unit.name);
    pack.Set("price", unit.price);
    pack.Set("packages", List{unit.ToReward(type)});
    return pack;
}

OfferKeys Renew(ServerRequest& request, RotatingOffer offer) {
    // Both places get the same keys: the cache for later requests, and the outgoing data to pass
    // the change on.
    request.offers.*offer = request.outgoing.newOffers.*offer = OfferKeysAt(request.now);
    return *(request.offers.*offer);
}

// Looks in the cache first, then at the keys that came with the request, and makes new ones only
// if neither will do. A negative key stands for nothing stored.
OfferKeys LastSeen(ServerRequest& request, RotatingOffer offer, OfferKeys stored) {
    std::optional<OfferKeys>& seen = request.offers.*offer;
    if (!seen && stored.dKey >= 0 && stored.mKey >= 0) seen = stored;
    return seen ? *seen : Renew(request, offer);
}

/// Free once a day; after that an ad brings another, as long as there are tickets for it.
Dict FreeBox(const ServerRequest& request, OfferKeys keys) {
    const UAccountData& account = request.account();
    const bool isFree = account.tbox1D.cnt >= 1;
    // Locked means neither a free box nor a ticket for an ad is left.
    const bool isLocked = !isFree && account.tbox4H.cnt < 1;

    Dict box = Balance::PROD_PACK_FREE();
    box.Set("mt", static_cast<int>(isFree ? TYPE_MONEY::free : TYPE_MONEY::ad));
    box.Set("packages", GetProdPackFreeRewards(keys));
    // Two times joined by a bar: until the next free box, and until the next ad ticket. A free box
    // gives "0|0", and while an ad is still on offer the second is 0.
    box.Set("remain",
            fmt::format("{}|{}", isFree ? 0 : KeyRules::TodayRemain(request.now), isLocked ? account.tbox4H.rem : 0));
    box.Set("lock", isLocked ? 1 : 0);
    return box;
}

Dict LockedIfBought(Dict pack, const UAccountData& account) {
    if (Has(account.purchasePackageIds, pack["id"].AsInt())) pack.Set("lock", 1);
    return pack;
}

/// None for "no ads", which holds nothing.
std::optional<Dict> GetCurrentProdPack(ServerRequest& request, int pid, OfferKeys stored) {
    const auto isIt = [&](const Dict& pack) { return pack["id"] == pid; };
    // Called only for the pack that matches, so that asking for one offer does not renew another.
    // The car and the pet pack share one pair of keys.
    const auto seen = [&](RotatingOffer offer) { return LastSeen(request, offer, stored); };

    if (isIt(Balance::PROD_PACK_FREE())) return FreeBox(request, seen(&OfferCache::freeBox));
    if (isIt(Balance::PROD_PACK_BUBE_CAR())) return GetProdPackBubeCar(request.tables, seen(&OfferCache::bubePacks));
    if (isIt(Balance::PROD_PACK_BUBE_PET())) return GetProdPackBubePet(request.tables, seen(&OfferCache::bubePacks));
    for (const Value& pack : Balance::PROD_PACK_CASH()) {
        if (isIt(pack.AsDict())) return pack.AsDict();
    }
    // An unknown id ends here as well.
    return std::nullopt;
}

bool PayFor(ServerRequest& request, const Dict& pack) {
    const TYPE_MONEY money{pack["mt"].AsInt()};
    if (money == TYPE_MONEY::cash) return true;  // the store has seen to it
    // A free box and one for an ad cost the same ticket. The ad's report has already traded its
    // own ticket for it.
    if (money == TYPE_MONEY::free || money == TYPE_MONEY::ad) return KeyRules::UseTicket(request, TYPE_REWARD::tbox1D);
    return Paying::Pay(request.account(), money, pack["price"].AsInt());
}

}  // namespace

OfferKeys OfferKeysAt(int now) {
    // The remainder drops the year: 991231 leaves 1231. At 3,725 seconds into the day the second
    // key is 3,725 / 600 = 6.
    return {TimeUtil::GetYYMMDD(now) % 10'000, now % Balance::DAY_SECONDS / OfferSeconds};
}

int GetProdPackRemainTime(int now) {
    // From 1 to 600 and never 0: at the moment of a change the full time is left.
    return OfferSeconds - now % OfferSeconds;
}

List GetProdPackFreeRewards(OfferKeys keys) {
    return List{OnOffer(Balance::PROD_PACK_FREE_REWARDS().items(), keys)};
}

Dict GetProdPackBubeCar(const GameTables& tables, OfferKeys keys) {
    return BubePack(Balance::PROD_PACK_BUBE_CAR(), TYPE_REWARD::car, OnOffer(tables.PROD_PACK_BUBE_CAR_REWARDS, keys));
}

Dict GetProdPackBubePet(const GameTables& tables, OfferKeys keys) {
    return BubePack(Balance::PROD_PACK_BUBE_PET(), TYPE_REWARD::pet, OnOffer(tables.PROD_PACK_BUBE_PET_REWARDS, keys));
}

Dict GetProdPackNoAds(const UAccountData& account) {
    return LockedIfBought(Balance::PROD_NO_ADS(), account);
}

List GetProdPacks(ServerRequest& request) {
    // Renewed once for both packs, which must show offers of the same keys because they are
    // remembered together.
    const OfferKeys bubeKeys = Renew(request, &OfferCache::bubePacks);
    List packs{
        FreeBox(request, Renew(request, &OfferCache::freeBox)),
        GetProdPackNoAds(request.account()),
        GetProdPackBubeCar(request.tables, bubeKeys),
        GetProdPackBubePet(request.tables, bubeKeys),
    };
    for (const Value& pack : Balance::PROD_PACK_CASH()) packs.Add(LockedIfBought(pack.AsDict(), request.account()));
    return packs;
}

Dict GetEventShopProducts(ServerRequest& request) {
    return {{"items", GetProdPacks(request)}, {"remain", GetProdPackRemainTime(request.now)}};
}

Reply BuyEvent(ServerRequest& request, int pid, OfferKeys keys) {
    // The pack is built anew from the keys, so its price and contents come from the tables and not
    // from the client.
    if (const std::optional<Dict> pack = GetCurrentProdPack(request, pid, keys)) {
        // Paid before the rewards are added and the purchase is noted, so a refusal leaves out
        // both.
        if (!PayFor(request, *pack)) return Refused;
        for (const Value& reward : (*pack)["packages"].AsList()) {
            RewardRules::AddReward(request, CReward::FromJson(reward.AsDict()));
        }
    }
    // Also reached without a pack, which is how "no ads" gets noted although it holds nothing.
    if (Has(Balance::PROD_PACK_ONCE, pid)) NotePurchase(request, pid);
    return Dict();
}

std::optional<int> OneTimePackOf(std::string_view sid) {
    for (auto [product, pid] : Balance::PROD_PACK_SID_TO_ID) {
        // A product that can be bought again gives none, even though its id is known.
        if (product == sid && Has(Balance::PROD_PACK_ONCE, pid)) return pid;
    }
    return std::nullopt;
}

void NotePurchase(ServerRequest& request, int pid) {
    std::vector<int>& bought = request.account().purchasePackageIds;
    // Noting the same pack twice leaves one entry, so repeated calls do no harm to the list.
    if (!Has(bought, pid)) bought.push_back(pid);
    // Set even if the pack was noted before; RecallNoAds depends on this to tell the device again.
    if (Balance::PROD_NO_ADS()["id"] == pid) request.outgoing.noAds = true;
}

void RecallNoAds(ServerRequest& request, bool isKnownToDevice) {
    const Dict pack = GetProdPackNoAds(request.account());
    // Either side is enough: a device that knows of the purchase brings it back into the account,
    // and an account that has it tells the device.
    if (isKnownToDevice || pack["lock"] == 1) NotePurchase(request, pack["id"].AsInt());
}

}  // namespace PackRules
