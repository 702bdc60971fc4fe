/*
 * Works out which achievements are unlocked and how far each has come. A property finds its item's
 * hash, reads the counter under it from `AchieveStore` and compares that with its target; a
 * setting is unlocked when all its properties are active. Unlock states are computed afresh at
 * each call, so a changed counter shows at once.
 */
#include "services/achievement/AchieveSettings.h"

#include "services/achievement/AchieveItems.h"
#include "services/achievement/AchieveStore.h"

#include <algorithm>
#include <climits>
#include <functional>

namespace Zelkin::Achievement {
namespace {

int SumOf(const std::vector<AchieveProperty>& properties, auto part) {
    // Adding in 64 bits and then clamping keeps large counters from overflowing: INT_MAX plus 1
    // gives INT_MAX.
    std::int64_t sum = 0;
    for (const AchieveProperty& property : properties) sum += std::invoke(part, property);
    return int(std::clamp<std::int64_t>(sum, INT_MIN, INT_MAX));
}

std::vector<int> IdsWhere(const std::vector<AchieveSetting>& settings, auto counts) {
    std::vector<int> ids;
    for (const AchieveSetting& setting : settings) {
        if (std::invoke(counts, setting)) ids.push_back(setting.id);
    }
    return ids;
}

}  // namespace

int AchieveProperty::hash() const {
    return FindItem() ? *hash_ : 0;
}

int AchieveProperty::current() const {
    return FindItem() ? AchieveStore::Get(*hash_) : 0;
}

bool AchieveProperty::isActive() const {
    // A missing item reads as 0, which would otherwise meet a condition such as Less with target
    // 5.
    if (!FindItem()) return false;
    switch (condition) {
        using enum AchieveCondition;
        case Greater: return current() > target;
        case GreaterOrEquals: return current() >= target;
        case Less: return current() < target;
        case LessOrEquals: return current() <= target;
        case Equals: return current() == target;
    }
    return false;
}

bool AchieveProperty::FindItem() const {
    // A hash once found is kept, so later changes to the item's keys go unnoticed; a missing item
    // is looked for again each time.
    if (hash_) return true;
    if (const AchieveItem* item = AchieveItems::instance().Get(itemId)) hash_ = item->hash();
    return hash_.has_value();
}

bool AchieveSetting::isUnlocked() const {
    // True for a setting without properties.
    return std::ranges::all_of(relatedProperties, &AchieveProperty::isActive);
}

int AchieveSetting::current() const {
    return SumOf(relatedProperties, &AchieveProperty::current);
}

int AchieveSetting::total() const {
    return SumOf(relatedProperties, &AchieveProperty::target);
}

float AchieveSetting::progress() const {
    // Avoids dividing by zero. Otherwise the ratio is not capped: 6 of 4 gives 1.5.
    if (total() == 0) return isUnlocked() ? 1 : 0;
    return float(current()) / float(total());
}

const AchieveSetting* AchieveSettings::operator[](int id) {
    // Built at the first lookup; if `items` changes later, `PrepareTable` must run again, since
    // the table holds positions.
    if (table_.empty()) PrepareTable();
    const auto found = table_.find(id);
    return found == table_.end() ? nullptr : &items.at(found->second);
}

void AchieveSettings::PrepareTable() {
    table_.clear();
    // `emplace` keeps an existing entry, so the first of two equal ids wins.
    for (size_t place = 0; place < items.size(); ++place) table_.emplace(items[place].id, place);
}

std::vector<int> AchieveSettings::ids() const {
    return IdsWhere(items, [](const AchieveSetting&) { return true; });
}

std::vector<int> AchieveSettings::GetUnlockedAchieveIds() const {
    return IdsWhere(items, &AchieveSetting::isUnlocked);
}

std::vector<int> AchieveSettings::GetLockedAchieveIds() const {
    return IdsWhere(items, std::not_fn(&AchieveSetting::isUnlocked));
}

}  // namespace Zelkin::Achievement
