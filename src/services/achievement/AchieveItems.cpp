/*
 * Hashes category, action and name into the one number under which counters are kept, and finds
 * items by id or by that number with linear searches.
 */
#include "services/achievement/AchieveItems.h"

#include <algorithm>
#include <cstdint>

namespace Zelkin::Achievement {
namespace {

std::uint32_t Fnv1a(std::string_view text) {
    std::uint32_t hash = 2166136261u;
    // Unsigned arithmetic wraps by definition, and `unsigned char` gives bytes above 127 the same
    // value on every platform.
    for (unsigned char byte : text) hash = (hash ^ byte) * 16777619u;
    return hash;
}

}  // namespace

int AchieveUtil::MakeAchieveItemHash(std::string_view category, std::string_view action, std::string_view name) {
    std::uint32_t hash = Fnv1a(category);
    // The hash of an empty text is not 0, so an empty part must be skipped to count as none.
    if (!action.empty()) hash ^= Fnv1a(action);
    if (!name.empty()) hash ^= Fnv1a(name);
    return static_cast<int>(hash);
}

const AchieveItem* AchieveItems::Get(int itemId) const {
    const auto found = std::ranges::find(items, itemId, &AchieveItem::id);
    return found == items.end() ? nullptr : &*found;
}

const AchieveItem* AchieveItems::GetByHash(int hash) const {
    const auto found = std::ranges::find(items, hash, &AchieveItem::hash);
    return found == items.end() ? nullptr : &*found;
}

}  // namespace Zelkin::Achievement
