/*
 * Hands out what costs no money. Each claim first checks or uses up its proof, which is a filled
 * pot, a ticket, a collection or an unused coupon, and only then adds rewards. CheckPotDaily fills
 * the pots that ClaimPotRewards later empties. Replies are built from what AddReward returns.
 */
#include "server/rules/shops/ClaimRules.h"

#include "core/collections/ListExtensions.h"
#include "core/time/TimeUtil.h"
#include "server/balance/RewardTables.h"
#include "server/balance/Shops.h"
#include "server/balance/Units.h"
#include "server/rules/KeyRules.h"
#include "server/rules/QuestRules.h"
#include "server/rules/RewardRules.h"

namespace ClaimRules {
namespace {

using Balance::CountOwned;
using ListExtensions::Has;
using QuestRules::WithQuestNews;
using RewardRules::AddReward;

constexpr int PetsForAPot = 5;

std::optional<CReward> ClaimPot(ServerRequest& request, TYPE_REWARD type) {
    // A reference into the account, so that emptying it below is kept. The type must be one that
    // has a pot.
    UItemData& pot = *request.account().GetPot(type);
    if (pot.cnt <= 0) return std::nullopt;
    // The count is read and set to zero in one step, so the same filling cannot be claimed twice.
    return AddReward(request, {type, 0, std::exchange(pot.cnt, 0)});
}

/// The pot of crazy retries is never emptied: no skill fills it, and the client cannot show it.
List ClaimPots(ServerRequest& request) {
    using enum TYPE_REWARD;
    List granted;
    for (TYPE_REWARD type : {coin, cube, bube, booster1, booster2, booster3, revive}) {
        if (const std::optional<CReward> reward = ClaimPot(request, type)) granted.Add(reward->ToJson());
    }
    return granted;
}

Reply ClaimPrize(ServerRequest& request, const std::map<int, std::vector<int>>& groups,
                 const std::map<int, CRewardCond>& prizes, const std::vector<int>& owned, int groupId) {
    // Both tables must know the group, since they are read with at() from here on.
    if (!groups.contains(groupId) || !prizes.contains(groupId)) return Refused;
    const CRewardCond& prize = prizes.at(groupId);
    // Nothing records the claim itself; owning the prize unit is the record. With a condition of
    // 5, owning 4 of the group is refused, and so is owning all of it together with the prize.
    if (CountOwned(groups.at(groupId), owned) < prize.cond || Has(owned, prize.rp)) return Refused;
    return WithQuestNews(request, {{"result", List{AddReward(request, prize.ToReward()).ToJson()}}});
}

std::optional<CouponFault> FaultOf(const ServerRequest& request, const Coupon& coupon, std::string_view code) {
    // An empty coupon code is tested first, or an empty entry would match it.
    if (coupon.code.empty() || code != coupon.code) return CouponFault::unknown;
    // Used is tested before expired, so a player who had the coupon is told so even after its last
    // day.
    if (Has(request.account().usedCoupons, coupon.code)) return CouponFault::used;
    // The last day itself still counts.
    if (TimeUtil::GetYYMMDD(request.now) > coupon.lastDay) return CouponFault::expired;
    return std::nullopt;
}

}  // namespace

void CheckPotDaily(ServerRequest& request) {
    UAccountData& account = request.account();
    // Adds the skill's amount to the pot of the skill's reward type, with the limits passed along.
    // Cars and pet groups without such a skill are passed over.
    const auto fill = [&](const std::map<int, CUnitSkill>& skills, int id) {
        if (skills.contains(id))
            account.IncrPot(TYPE_REWARD{skills.at(id).rt}, skills.at(id).p2, Balance::POT_LIMITS());
    };
    // Nothing here remembers the day: each call is one more filling, so the caller has to keep the
    // count.
    for (int carId : account.cars) fill(request.tables.CAR_POTS, carId);
    for (const auto& [groupId, group] : Balance::PET_GROUPS()) {
        // The whole group fills once, however many more than five of its pets are owned.
        if (CountOwned(group, account.pets) >= PetsForAPot) fill(request.tables.PET_GROUP_LEVEL5_POTS, groupId);
    }
}

Dict ClaimPotRewards(ServerRequest& request) {
    // The pots are emptied before the quests are looked at, because the argument is evaluated
    // before the call.
    return WithQuestNews(request, {{"result", ClaimPots(request)}});
}

Reply ClaimSpinRewards(ServerRequest& request) {
    // The ticket is used before the draw, so without one nothing is drawn.
    if (!KeyRules::UseTicket(request, TYPE_REWARD::spin1D)) return Refused;
    // The index is drawn and not the reward, because the client also needs to know at which
    // segment the wheel stops.
    const int segment = Balance::SPIN_REWARDS.DrawIndex();
    const CReward granted = AddReward(request, Balance::SPIN_REWARDS.rows[segment].ToReward());
    return WithQuestNews(request, {{"reward", List{granted.ToJson()}}, {"rid", segment}});
}

Reply ClaimCollectionRewards(ServerRequest& request, int cpe, int groupId) {
    const UAccountData& account = request.account();
    if (cpe == 1)
        return ClaimPrize(request, Balance::CAR_GROUPS(), Balance::CAR_GROUP_REWARDS(), account.cars, groupId);
    if (cpe == 2)
        return ClaimPrize(request, Balance::PET_GROUPS(), Balance::PET_GROUP_REWARDS(), account.pets, groupId);
    return Refused;
}

Reply VerifyCoupon(ServerRequest& request, const Coupon& coupon, std::string_view code, CouponFault& fault) {
    // The fault is written only here; after a success the caller's variable is as it was.
    if (const std::optional<CouponFault> found = FaultOf(request, coupon, code)) {
        fault = *found;
        return Refused;
    }

    using enum TYPE_REWARD;
    // Noted in the same request as the rewards, which makes the next try end as used.
    request.account().usedCoupons.push_back(coupon.code);
    List granted;
    for (const CReward& reward : {CReward{carGatchaTicket, 0, 3}, {petGatchaTicket, 0, 3}, {cube, 0, 30}}) {
        granted.Add(AddReward(request, reward).ToJson());
    }
    return Dict{{"rewards", granted}};
}

}  // namespace ClaimRules
