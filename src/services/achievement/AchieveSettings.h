// The achievements, from content/settings/AchieveSettings.yaml: each is unlocked while all its counters meet their
// conditions.
#pragma once

#include "engine/base/Enum.h"
#include "enginekit/objects/SingletonSO.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Zelkin::Achievement {

NAMED_ENUM(AchieveCondition, Greater, GreaterOrEquals, Less, LessOrEquals, Equals);

/// A condition on one counter. When there is no such item, the hash and the value are 0 and it is never met.
class AchieveProperty {
public:
    AchieveProperty() = default;
    AchieveProperty(int itemId, AchieveCondition condition, int target)
        : itemId(itemId), condition(condition), target(target) {}

    int hash() const;
    int current() const;
    bool isActive() const;

    static void Describe(auto& d) {
        d.Field("itemId", &AchieveProperty::itemId);
        d.Field("condition", &AchieveProperty::condition);
        d.Field("target", &AchieveProperty::target);
    }

    int itemId = 0;
    AchieveCondition condition = AchieveCondition::Greater;
    int target = 0;

private:
    bool FindItem() const;

    mutable std::optional<int> hash_;  // once the item is found; 0 is a hash like any other
};

struct AchieveSetting {
    AchieveSetting() = default;
    AchieveSetting(int id, std::vector<AchieveProperty> relatedProperties, int rewardId)
        : id(id), relatedProperties(std::move(relatedProperties)), rewardId(rewardId) {}

    bool isUnlocked() const;
    // The sums of the counters and of their targets.
    int current() const;
    int total() const;
    /// The one over the other, which may pass 1. With nothing to count up to, 1 when unlocked and else 0.
    float progress() const;

    static void Describe(auto& d) {
        d.Field("id", &AchieveSetting::id);
        d.Field("relatedProperties", &AchieveSetting::relatedProperties);
        d.Field("rewardId", &AchieveSetting::rewardId);
        d.Field("description", &AchieveSetting::description);
    }

    int id = 0;
    std::vector<AchieveProperty> relatedProperties;
    int rewardId = 0;
    std::string description;
};

class AchieveSettings : public SingletonSO<AchieveSettings> {
public:
    /// Null when there is none.
    const AchieveSetting* operator[](int id);
    /// The first look-up does this; call it again after changing `items`.
    void PrepareTable();

    // In the order of `items`.
    std::vector<int> ids() const;
    std::vector<int> GetUnlockedAchieveIds() const;
    std::vector<int> GetLockedAchieveIds() const;

    static void Describe(auto& d) { d.Field("items", &AchieveSettings::items); }

    std::vector<AchieveSetting> items;

private:
    std::map<int, size_t> table_;  // from an id to its place in `items`
};

}  // namespace Zelkin::Achievement
