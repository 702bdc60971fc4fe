/*
 * Books rewards into the player's account. AddReward logs the reward, has Grant send it to the
 * matching place, and hands what was really granted to the quests. Cars and pets share AddUnit,
 * with a UnitKind to tell it where the two differ, so a change there affects both. SetLuckyRewards
 * grants nothing itself: it leaves an offer in the request.
 */
#include "server/rules/RewardRules.h"

#include "core/collections/ArrayExtensions.h"
#include "server/balance/Basics.h"
#include "server/balance/RewardTables.h"
#include "server/balance/Shops.h"
#include "server/rules/KeyRules.h"
#include "server/rules/QuestRules.h"
#include "server/rules/RewardNote.h"

namespace RewardRules {
namespace {

using Zelkin::ArrayExtension::Contains;

/// All that differs between granting a car and granting a pet.
struct UnitKind {
    TYPE_REWARD type;
    // Points to the account's list of owned ids, so that AddUnit can work on either list.
    std::vector<int> UAccountData::*owned;
    std::array<int, 2> neverDrawn;
    std::array<int, 4> bubesByGrade;
};

constexpr UnitKind Cars{TYPE_REWARD::car, &UAccountData::cars, Balance::GIFT_CARS, Balance::GATCHA_CAR_BUBE};
constexpr UnitKind Pets{TYPE_REWARD::pet, &UAccountData::pets, Balance::GIFT_PETS, Balance::GATCHA_PET_BUBE};

std::optional<int> DrawUnit(const UnitKind& kind, const auto& stats, int grade) {
    std::vector<int> ids;
    for (const auto& [id, stat] : stats) {
        if (stat.grade == grade && !Contains(kind.neverDrawn, id)) ids.push_back(id);
    }
    if (ids.empty()) return std::nullopt;
    return Zelkin::ArrayExtension::Choice(ids);
}

/// `rp` is the reward's own: the grade of a drawn unit, the id of a named one. Ids 1 to 4 count as grades too.
int DuplicatePayment(const UnitKind& kind, const auto& stats, int rp) {
    const auto isGrade = [&](int number) { return number >= 1 && number <= std::ssize(kind.bubesByGrade); };
    // An rp of 3 pays the third amount. An id above 4 pays by the grade in its stats; one that is
    // missing there stays as it is, fails isGrade and pays 0.
    const int grade = !isGrade(rp) && stats.contains(rp) ? stats.at(rp).grade : rp;
    return isGrade(grade) ? kind.bubesByGrade[grade - 1] : 0;
}

CReward AddUnit(UAccountData& account, const UnitKind& kind, const auto& stats, const CReward& reward) {
    // A reward of the kind itself names the unit in rp; a gatcha type has a grade there, and a
    // unit is drawn.
    const std::optional<int> id = reward.rt == kind.type ? reward.rp : DrawUnit(kind, stats, reward.rp);
    if (!id) {
        Log::Error("there is no {} of grade {} to draw", engine::EnumName(kind.type), reward.rp);
        return {};
    }

    int bubes = 0;
    // An owned unit is paid for instead of being added, so granting puts no id into the list
    // twice.
    if (Contains(account.*kind.owned, *id)) {
        bubes = DuplicatePayment(kind, stats, reward.rp);
        account.IncrMoney(0, bubes, 0);
    } else {
        (account.*kind.owned).push_back(*id);
    }
    return {kind.type, *id, reward.ra, Dict{{"pid", *id}, {"bube", bubes}}};
}

CReward AddReward_Car(ServerRequest& request, const CReward& reward) {
    return AddUnit(request.account(), Cars, request.tables.CAR_STATS, reward);
}

CReward AddReward_Pet(ServerRequest& request, const CReward& reward) {
    return AddUnit(request.account(), Pets, request.tables.PET_STATS, reward);
}

CReward Grant(ServerRequest& request, const CReward& reward) {
    using enum TYPE_REWARD;
    UAccountData& account = request.account();
    const TYPE_REWARD type = reward.rt;

    if (type == car || type == carGatcha) return AddReward_Car(request, reward);
    if (type == pet || type == petGatcha) return AddReward_Pet(request, reward);

    // These are separate tests and not a chain: a type that is handled here still reaches
    // IncrItemCount below.
    if (type == coin) account.IncrMoney(reward.ra, 0, 0);
    if (type == bube) account.IncrMoney(0, reward.ra, 0);
    if (type == cube) account.IncrMoney(0, 0, reward.ra);
    if (Contains(Balance::TYPE_REWARD_KEYS, type)) KeyRules::IncrGameKey(request, type, reward.ra);
    if (Contains(Balance::TYPE_REWARD_ITEM_KEYS, type)) KeyRules::IncrItemKey(request, type, reward.ra);
    account.IncrItemCount(type, reward.ra);  // when it is an item
    return reward;
}

std::vector<CReward> LuckyOffer(TYPE_AD_SCENE scene, const std::vector<CReward>& granted) {
    using enum TYPE_AD_SCENE;
    if (Contains(std::array{gameReady, advFail, rac5Fail, rac2Fail}, scene))
        return {Balance::LUCKY_BOOSTER_REWARDS.Draw()};
    if (Contains(std::array{advClear, craClear, rac2Clear, rac5Clear}, scene)) return granted;
    return {};
}

}  // namespace

CReward AddReward(ServerRequest& request, const CReward& reward) {
    // The mark has to open the message, since IsRewardNote looks for it at the start.
    Log::Warn("{} {}.{} + {}", RewardNoteMark, engine::EnumName(reward.rt), reward.rp, reward.ra);
    const CReward granted = Grant(request, reward);
    // Counts what Grant gave, not what was asked for. Clearing a quest grants nothing by itself,
    // so this does not come back to AddReward.
    QuestRules::IncrQuestScoreFromReward(request, granted);
    return granted;
}

// Each draw is granted before the next is made, so a unit that is drawn twice in one call is paid
// for as a duplicate the second time.
std::vector<CReward> AddDraws(ServerRequest& request, const RewardTable& table, int count) {
    std::vector<CReward> granted;
    while (std::ssize(granted) < count) granted.push_back(AddReward(request, table.Draw()));
    return granted;
}

List SetLuckyRewards(ServerRequest& request, TYPE_AD_SCENE scene, const std::vector<CReward>& granted) {
    // An empty list is set as well, so the request then carries an empty offer rather than none.
    request.luckyRewards = LuckyOffer(scene, granted);
    return ToJsonList(*request.luckyRewards);
}

}  // namespace RewardRules
