// The counters that achievements are made of, from content/settings/AchieveItems.yaml. Each has a category and may be
// narrowed by an action and a name: "enemy", "stomp", "snail".
#pragma once

#include "enginekit/objects/SingletonSO.h"

#include <string>
#include <string_view>
#include <vector>

namespace Zelkin::Achievement {

namespace AchieveUtil {

/// The same on every machine and in every build, since saved games hold it. An empty action or name is none.
int MakeAchieveItemHash(std::string_view category, std::string_view action = "", std::string_view name = "");

}  // namespace AchieveUtil

struct AchieveItem {
    AchieveItem() = default;
    AchieveItem(int id, std::string category, std::string action = "", std::string name = "")
        : id(id), category(std::move(category)), action(std::move(action)), name(std::move(name)) {}

    int hash() const { return AchieveUtil::MakeAchieveItemHash(category, action, name); }
    bool hasAction() const { return !action.empty(); }
    bool hasName() const { return !name.empty(); }

    static void Describe(auto& d) {
        d.Field("id", &AchieveItem::id);
        d.Field("type", &AchieveItem::type);
        d.Field("category", &AchieveItem::category);
        d.Field("action", &AchieveItem::action);
        d.Field("name", &AchieveItem::name);
    }

    int id = 0;
    int type = 0;  // an `AchievePropertyType`; only the game gives it a meaning
    std::string category, action, name;
};

class AchieveItems : public SingletonSO<AchieveItems> {
public:
    // The first that fits, or null.
    const AchieveItem* Get(int itemId) const;
    const AchieveItem* GetByHash(int hash) const;
    const AchieveItem* operator[](int itemId) const { return Get(itemId); }

    bool IsExists(int itemId) const { return Get(itemId) != nullptr; }
    bool IsExistsHash(int hash) const { return GetByHash(hash) != nullptr; }

    static void Describe(auto& d) { d.Field("items", &AchieveItems::items); }

    std::vector<AchieveItem> items;
};

}  // namespace Zelkin::Achievement
