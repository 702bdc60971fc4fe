/*
 * Creates the account, changes its counters and turns it into what the client is shown. Tables tie
 * reward types to the members that count them, and the lookups for keys, items and pots search
 * these tables instead of switching over types. The same tables fill the groups "regen", "item"
 * and "pot" of the JSON, so a new row changes both the lookup and the reply. Sums go through
 * ClampedSum, so large amounts stop at the ends of the int range.
 */
#include "server/state/UAccountData.h"

#include "core/ciphers/ConvertUtil.h"
#include "core/time/TimeUtil.h"
#include "server/state/Counting.h"
#include "server/state/StageResults.h"

namespace {

template <class Data>
struct Counter {
    TYPE_REWARD type;
    // A pointer to member rather than to a counter, so that one constant table serves every
    // account.
    Data UAccountData::*member;
};

// These are kept apart from ItemKeys because "regen" is made from ItemKeys alone; GetKey searches
// both.
constexpr Counter<UKeyData> GameKeys[] = {
    {TYPE_REWARD::key1, &UAccountData::key1},
    {TYPE_REWARD::key2, &UAccountData::key2},
    {TYPE_REWARD::key3, &UAccountData::key3},
};

constexpr Counter<UKeyData> ItemKeys[] = {
    {TYPE_REWARD::spin1D, &UAccountData::spin1D}, {TYPE_REWARD::spin4H, &UAccountData::spin4H},
    {TYPE_REWARD::tbox1D, &UAccountData::tbox1D}, {TYPE_REWARD::tbox4H, &UAccountData::tbox4H},
    {TYPE_REWARD::cube4H, &UAccountData::cube4H},
};

constexpr Counter<UItemData> Items[] = {
    {TYPE_REWARD::booster1, &UAccountData::itemBooster1},
    {TYPE_REWARD::booster2, &UAccountData::itemBooster2},
    {TYPE_REWARD::booster3, &UAccountData::itemBooster3},
    {TYPE_REWARD::revive, &UAccountData::itemRevive},
    {TYPE_REWARD::retryCrazy, &UAccountData::itemRetryCrazy},
    {TYPE_REWARD::carGatchaTicket, &UAccountData::itemGatchaCar},
    {TYPE_REWARD::petGatchaTicket, &UAccountData::itemGatchaPet},
};

// Some types stand here and in Items as well: revive has one counter in hand and another in the
// pot, and the table searched decides which is meant. Coin, cube and bube have a row only here, as
// their balances are plain ints that IncrMoney changes.
constexpr Counter<UItemData> Pots[] = {
    {TYPE_REWARD::coin, &UAccountData::potCoin},         {TYPE_REWARD::cube, &UAccountData::potCube},
    {TYPE_REWARD::bube, &UAccountData::potBube},         {TYPE_REWARD::booster1, &UAccountData::potBooster1},
    {TYPE_REWARD::booster2, &UAccountData::potBooster2}, {TYPE_REWARD::booster3, &UAccountData::potBooster3},
    {TYPE_REWARD::revive, &UAccountData::potRevive},     {TYPE_REWARD::retryCrazy, &UAccountData::potRetryCrazy},
};

/// The account's counter of that type among `counters`, or null.
auto* Find(auto& account, const auto& counters, TYPE_REWARD type) {
    const auto found = std::ranges::find_if(counters, [&](const auto& counter) { return counter.type == type; });
    // The pointer leads into the account itself, so writing through it changes the account, and it
    // must not outlive it. A const account gives a pointer to const.
    return found == std::end(counters) ? nullptr : &(account.*found->member);
}

/// From the number of each counter's type to what the client is shown of it.
Dict ByType(const UAccountData& account, const auto& counters, auto show) {
    Dict shown;
    for (auto [type, member] : counters) {
        // std::invoke lets show be either a function, as for keys, or a pointer to a member, as
        // for items and pots.
        shown.Set(std::to_string(static_cast<int>(type)), std::invoke(show, account.*member));
    }
    return shown;
}

}  // namespace

int CAccountData::uid() const {
    // The number is derived from the identifier alone, so the same identifier gives the same uid
    // again.
    return ConvertUtil::MD5HashToInt(pid);
}

UAccountData UAccountData::Create(const CAccountData& identity, int now) {
    const std::vector firstRaceStages{30001, 30002, 30003, 30004, 30005, 30006};
    // Fields not named here keep their defaults of zero or empty. The names must stay in the order
    // of the declarations, as the language demands. isNew is absent from Describe, so it is not
    // stored, and an account read from a file has it false.
    return {
        .uid = std::to_string(identity.uid()),
        .status = "N",
        .pt = std::to_string(identity.pt),
        .pid = identity.pid,
        .coin = 300,
        .key1 = {5},
        .key2 = {5},
        .key3 = {5},
        .spin1D = {1},
        .spin4H = {3},
        .tbox1D = {1},
        .tbox4H = {1},
        .cube4H = {5},
        .cars = {1},
        .pets = {1},
        .car = 1,
        .pet = 1,
        .week = 1,
        .league = 1,
        .rank = -1,
        .raceNextStages = firstRaceStages,
        .tournamentNextStages = firstRaceStages,
        .tournamentWait = -1,
        .tournamentStep = -1,
        .visitYYMMDD = TimeUtil::GetYYMMDD(now),
        .eventReward = -1,
        .eventClaim = -1,
        .isNew = true,
    };
}

Dict UAccountData::ToJson(const std::string& nick, bool withMembers) const {
    Dict json;
    engine::ForEachField<UAccountData>([&](std::string_view name, auto field) {
        // The comparison is by type, not by name: raceUsers and tournamentUsers are both vectors
        // of CRaceUser, so this one test catches both. Another field of that type would be left
        // out too.
        const bool holdsMembers = std::same_as<decltype(field), decltype(&UAccountData::raceUsers)>;
        if (withMembers || !holdsMembers) json.Set(name, engine::ToValue(this->*field));
    });
    // The nick comes from the caller, since the account does not hold it.
    json.Set("nick", nick);
    json.Set("regen", ByType(*this, ItemKeys, engine::ToValue<UKeyData>));
    json.Set("item", ByType(*this, Items, &UItemData::cnt));
    json.Set("pot", ByType(*this, Pots, &UItemData::cnt));
    return json;
}

CRaceUser UAccountData::ToRaceUser(const RacerName& name) const {
    const auto count = [](const std::vector<int>& units) { return static_cast<int>(units.size()); };
    // Filled by position, in the order of CRaceUser's fields. The two leading -1 mark the player,
    // and a rank of -1 is passed on as it is.
    return {-1, -1, name.country, name.nick, car, pet, count(cars), count(pets), stage, stars, rank, score};
}

void UAccountData::UpdateAdventureProgress(const UAdvStageData& data) {
    // Both start from zero, so the result depends on the stored results alone and repeating the
    // call adds nothing twice. Stage 3 with 2 stars, stage 4 with 3 and an uncleared stage 5 give
    // stage 4 and 5 stars.
    stage = stars = 0;
    for (const auto& [stageId, result] : data.stages) {
        if (!result.isCleared()) continue;
        stage = std::max(stage, stageId);
        stars = ClampedSum(stars, result.star);
    }
}

void UAccountData::IncrMoney(int coins, int bubes, int cubes) {
    // A negative amount takes away, and nothing here stops at zero. With 2147483640 coins, adding
    // 100 gives 2147483647.
    coin = ClampedSum(coin, coins);
    bube = ClampedSum(bube, bubes);
    cube = ClampedSum(cube, cubes);
}

UKeyData* UAccountData::GetKey(TYPE_REWARD type) {
    UKeyData* key = Find(*this, GameKeys, type);
    // No type stands in both tables, so the order of the two searches does not matter.
    return key ? key : Find(*this, ItemKeys, type);
}

int UAccountData::GetItemCount(TYPE_REWARD type) const {
    const UItemData* item = Find(*this, Items, type);
    return item ? item->cnt : 0;
}

void UAccountData::IncrItemCount(TYPE_REWARD type, int amount) {
    // For a type without a counter the count reads as 0 and SetItemCount then finds nothing to
    // write.
    SetItemCount(type, ClampedSum(GetItemCount(type), amount));
}

void UAccountData::SetItemCount(TYPE_REWARD type, int amount) {
    if (UItemData* item = Find(*this, Items, type)) item->cnt = amount;
}

UItemData* UAccountData::GetPot(TYPE_REWARD type) {
    return Find(*this, Pots, type);
}

void UAccountData::IncrPot(TYPE_REWARD type, int amount, const std::map<TYPE_REWARD, int>& limits) {
    UItemData* pot = GetPot(type);
    if (!pot) return;
    pot->cnt = ClampedSum(pot->cnt, amount);
    // The limit is applied after adding: 90 and 20 under a limit of 100 give 100. A pot already
    // above its limit is brought down to it even by an amount of 0, and a type without a limit is
    // held only by the int range.
    if (limits.contains(type)) pot->cnt = std::min(pot->cnt, limits.at(type));
}

bool UAccountData::OwnsCar(int id) const {
    // AddCar appends without looking, so a caller that wants no car twice has to ask here first.
    return std::ranges::find(cars, id) != cars.end();
}

bool UAccountData::OwnsPet(int id) const {
    return std::ranges::find(pets, id) != pets.end();
}
