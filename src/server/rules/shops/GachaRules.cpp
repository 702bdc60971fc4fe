/*
 * Sells one draw at a time. BuyGatcha takes a ticket or the price, picks the slot by whether the
 * player already owns the gift, and lets DrawFromSlot choose a reward by weight. Slot numbers tie
 * several tables together, so a new slot needs its rewards, weights and amounts alike.
 */
#include "server/rules/shops/GachaRules.h"

#include "core/collections/ListExtensions.h"
#include "server/balance/Basics.h"
#include "server/balance/Shops.h"
#include "server/rules/Paying.h"
#include "server/rules/QuestRules.h"
#include "server/rules/RewardRules.h"

#include <numeric>

namespace GachaRules {
namespace {

struct Gacha {
    TYPE_REWARD ticket;
    TYPE_MONEY money;
    int price;
    // Tells which of the account's lists is searched for the gift, so that cars and pets share the
    // same code.
    std::vector<int> UAccountData::*owned;
    int gift;  // until the player owns this unit, the draw is from `giftSlots`
    int giftSlots;
};

/// By `gt` less one.
constexpr Gacha Gachas[] = {
    {TYPE_REWARD::carGatchaTicket, TYPE_MONEY::cube, Balance::GATCHA_CAR_PRICE, &UAccountData::cars,
     Balance::GIFT_CARS.back(), 101},
    {TYPE_REWARD::petGatchaTicket, TYPE_MONEY::coin, Balance::GATCHA_PET_PRICE, &UAccountData::pets,
     Balance::GIFT_PETS.back(), 102},
};

// Rewards, weights and amounts of a slot are parallel lists, and one index serves all three. The
// slot must be one that GetGatchaSlot knows, as its result is used without a test for null.
CReward DrawFromSlot(const GameTables& tables, int slot) {
    namespace MathUtil = Zelkin::MathUtil;
    const std::vector<int>& weights = Balance::GATCHA_SLOT_REWARD_WEIGHTS().at(slot);
    // A single entry needs no draw. Otherwise the sum of the weights is passed along: 70 and 30
    // make 100.
    const int index =
        weights.size() < 2 ? 0 : MathUtil::RandomChoice(weights, std::reduce(weights.begin(), weights.end()));

    CReward reward = GetGatchaSlot(tables, slot)->at(index);
    const int most = Balance::GATCHA_SLOT_REWARD_AMOUNTS().at(slot).at(index);
    // A limit of 5 gives an amount from 1 to 5; with a limit of 1 or less the amount from the
    // table stays.
    if (most > 1) reward.ra = MathUtil::RandomRange(1, most);
    return reward;
}

}  // namespace

const std::vector<CReward>* GetGatchaSlot(const GameTables& tables, int id) {
    switch (id) {
        case 1: return &tables.GATCHA_SLOT_1_REWARDS;
        case 2: return &tables.GATCHA_SLOT_2_REWARDS;
        case 3: return &tables.GATCHA_SLOT_3_REWARDS;
        case 101: return &tables.GATCHA_SLOT_101_REWARDS;
        case 102: return &tables.GATCHA_SLOT_102_REWARDS;
        case 103: return &tables.GATCHA_SLOT_103_REWARDS;
        default: return nullptr;
    }
}

Dict GetGatchaShopProducts(ServerRequest&) {
    return {{"items", Balance::PROD_GATCHA()}};
}

Reply BuyGatcha(ServerRequest& request, int gt) {
    if (gt < 1 || gt > std::ssize(Gachas)) return Refused;
    const Gacha& gacha = Gachas[gt - 1];
    // Paid before anything is drawn, so a refusal has no effect on the collection.
    if (!Paying::UseItemOrPay(request.account(), gacha.ticket, gacha.money, gacha.price)) return Refused;

    // For pets, key 102 is used until the gift is owned and key 2 from then on. The test is made
    // at each draw, so it changes with the very draw that brings the gift.
    const int slots = ListExtensions::Has(request.account().*gacha.owned, gacha.gift) ? gt : gacha.giftSlots;
    const CReward drawn = DrawFromSlot(request.tables, Balance::GATCHA_SLOTS().at(slots).front());
    return QuestRules::WithQuestNews(request, {{"result", List{RewardRules::AddReward(request, drawn).ToJson()}}});
}

}  // namespace GachaRules
