/*
 * Counts progress and tells which achievements it has newly unlocked. Three keys become hashes of
 * known items, the counters are kept in `AchieveStore` under those hashes, and the achievements'
 * conditions read them from there. `unlockedAchieveIds` is the baseline that each check compares
 * with and then replaces. `Init` has to come before the first check, or achievements unlocked in
 * an earlier session would be reported as new.
 */
#include "services/achievement/AchieveControl.h"

#include "services/achievement/AchieveItems.h"
#include "services/achievement/AchieveSettings.h"
#include "services/achievement/AchieveStore.h"

#include <iterator>

namespace Zelkin::Achievement {
namespace {

bool IsAmong(const std::vector<int>& numbers, int number) {
    return std::ranges::find(numbers, number) != numbers.end();
}

}  // namespace

void AchieveControl::Init() {
    AchieveStore::Load();
    // Has to follow the load, since the conditions read the loaded counters.
    unlockedAchieveIds = AchieveSettings::instance().GetUnlockedAchieveIds();
}

void AchieveControl::Flush() {
    AchieveStore::Flush();
}

void AchieveControl::Clear() {
    AchieveStore::Clear();
}

const std::vector<int>& AchieveControl::GetAvailableHashes(Key category, Key action, Key name) {
    const auto hashOf = AchieveUtil::MakeAchieveItemHash;
    // The hash of all three keys doubles as the cache key. An entry found here is returned as it
    // is, even if empty, and the reference stays valid as others are added, since map nodes do not
    // move.
    const auto [entry, isNew] = availableHasheLookup_.try_emplace(hashOf(category, action, name));
    auto& [exact, hashes] = *entry;
    if (!isNew) return hashes;
    // The order matters, because `Get` reads only the front. Empty keys make hashes coincide:
    // "enemy" with no action or name gives the same one four times, and the test for duplicates
    // keeps it once.
    for (int hash : {exact, hashOf(category, action, ""), hashOf(category, "", name), hashOf(category, "", "")}) {
        if (!IsAmong(hashes, hash) && AchieveItems::instance().IsExistsHash(hash)) hashes.push_back(hash);
    }
    return hashes;
}

int AchieveControl::Get(Key category, Key action, Key name, bool matchAll) {
    const std::vector<int> hashes = ChooseHashes("Get", category, action, name, matchAll);
    return hashes.empty() ? -1 : GetByHash(hashes.front());
}

int AchieveControl::Get(int itemId) const {
    const AchieveItem* item = AchieveItems::instance().Get(itemId);
    return item ? GetByHash(item->hash()) : 0;
}

int AchieveControl::GetByHash(int hash) const {
    return AchieveStore::Get(hash);
}

AchieveControl::Ids AchieveControl::Set(Key category, Key action, Key name, bool matchAll, int progress,
                                        bool checkUnlock) {
    Ids unlocked;
    // With `checkUnlock`, a check runs after each hash, so what the first one unlocks is already
    // in the baseline when the second is checked.
    for (int hash : ChooseHashes("Set", category, action, name, matchAll))
        std::ranges::copy(Set(hash, progress, checkUnlock), std::back_inserter(unlocked));
    return unlocked;
}

AchieveControl::Ids AchieveControl::Incr(Key category, Key action, Key name, bool matchAll, int amount,
                                         bool checkUnlock) {
    Ids unlocked;
    for (int hash : ChooseHashes("Incr", category, action, name, matchAll))
        std::ranges::copy(Incr(hash, amount, checkUnlock), std::back_inserter(unlocked));
    return unlocked;
}

AchieveControl::Ids AchieveControl::Set(int itemId, int progress, bool checkUnlock) {
    AchieveStore::Set(itemId, progress);
    return checkUnlock ? GetNewUnlockedAchieveIds() : Ids();
}

AchieveControl::Ids AchieveControl::Incr(int itemId, int amount, bool checkUnlock) {
    AchieveStore::Incr(itemId, amount);
    return checkUnlock ? GetNewUnlockedAchieveIds() : Ids();
}

AchieveControl::Ids AchieveControl::GetNewUnlockedAchieveIds() {
    // The new list becomes the baseline and the old one is handed back: with 1, 2 before and 1, 2,
    // 5 now, `fresh` is 5. An achievement that has locked again leaves the baseline and can be
    // reported once more.
    const Ids before = std::exchange(unlockedAchieveIds, AchieveSettings::instance().GetUnlockedAchieveIds());
    Ids fresh;
    for (int id : unlockedAchieveIds) {
        // The second test drops an id that occurs twice in the settings.
        if (!IsAmong(before, id) && !IsAmong(fresh, id)) fresh.push_back(id);
    }
    AchieveStore::Flush();
    return fresh;
}

int AchieveControl::GetReward(int id) const {
    const AchieveSetting* setting = AchieveSettings::instance()[id];
    return setting ? setting->rewardId : 0;
}

std::vector<int> AchieveControl::ChooseHashes(std::string_view operation, Key category, Key action, Key name,
                                              bool matchAll) {
    // An empty result is silent here, while a missing exact item is logged below.
    if (!matchAll) return GetAvailableHashes(category, action, name);
    const int hash = AchieveUtil::MakeAchieveItemHash(category, action, name);
    if (AchieveItems::instance().IsExistsHash(hash)) return {hash};
    Log::Error("[ZELKIN::AchieveControl] {}:: hashes.Count=0 , category={} , action={} , name={} , matchAll=True",
               operation, category, action, name);
    return {};
}

}  // namespace Zelkin::Achievement
