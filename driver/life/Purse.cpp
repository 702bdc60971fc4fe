/*
 * Puts what the player owns into a map from name to amount, and writes it out whole or as the
 * difference from an earlier one. Now fills in the same names every time, zeros included, which is
 * what lets Changes look up each earlier name. The map sorts by name, so the texts come in
 * alphabetical order.
 */
#include "driver/life/Purse.h"

#include "model/G.h"
#include "model/records/DMoney.h"
#include "model/records/DUserMe.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"

#include <fmt/ranges.h>

namespace {

/// The cars and pets that came when they were there already; the quests have counted all that came.
int Duplicates() {
    // Owned without having been counted by the quests. With 5 cars and 3 pets counted and 7 of
    // both in the garage, 2 + 8 - 7 makes 3 duplicates.
    constexpr int FromTheStart = 2;
    int count = 0;
    GSApi::local().Edit([&](PlayerData& player) {
        const UQuestData& quests = player.uQuestData;
        const size_t owned = player.uAccountData.cars.size() + player.uAccountData.pets.size();
        count = FromTheStart + quests.progUnitCarGet + quests.progUnitPetGet - static_cast<int>(owned);
    });
    return count;
}

}  // namespace

Purse Purse::Now() {
    using enum TYPE_REWARD;
    // Somebody must be logged in, as G.ME is null before that.
    const DUserMe& me = *G.ME;
    Purse purse{{
        {"stages", me.finalClearedStageId},
        {"stars", me.totalStar},
        {"coins", G.MONEY->coin},
        {"gems", G.MONEY->cube},
        {"black gems", G.MONEY->bube},
        {"cars", me.carCount},
        {"pets", me.petCount},
        {"duplicates", Duplicates()},
    }};
    constexpr std::pair<TYPE_REWARD, const char*> Items[] = {
        {booster1, "booster 1"},          {booster2, "booster 2"},
        {booster3, "booster 3"},          {revive, "revives"},
        {retryCrazy, "retries"},          {carGatchaTicket, "car tickets"},
        {petGatchaTicket, "pet tickets"},
    };
    for (const auto& [item, name] : Items) purse.amounts[name] = me.GetItemCount(item);
    return purse;
}

std::string Purse::Text() const {
    std::vector<std::string> parts;
    for (const auto& [name, amount] : amounts) {
        // Zeros are left out, so an empty purse gives an empty text.
        if (amount != 0) parts.push_back(fmt::format("{} {}", amount, name));
    }
    return fmt::to_string(fmt::join(parts, ", "));
}

std::string Purse::Changes(const Purse& before, bool withGains) const {
    std::vector<std::string> parts;
    // Goes by the earlier names: an empty earlier purse yields no changes, while a name missing
    // from this one makes at() throw. Gems from 120 to 70 give "-50 gems".
    for (const auto& [name, amount] : before.amounts) {
        const int change = amounts.at(name) - amount;
        if (change < 0 || (withGains && change > 0)) parts.push_back(fmt::format("{:+} {}", change, name));
    }
    return fmt::to_string(fmt::join(parts, ", "));
}
