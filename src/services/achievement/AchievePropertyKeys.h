// The words that a game allows in its counters, from content/settings/AchievePropertyKeys.yaml.
#pragma once

#include "engine/base/Enum.h"
#include "enginekit/objects/SingletonSO.h"

#include <algorithm>
#include <string>
#include <vector>

namespace Zelkin::Achievement {

NAMED_ENUM(AchievePropertyType, Count, Flag);

// Holds one list each for categories, actions and names, and tells whether a word is in its list.
// The lists are searched separately, and no method here tests whether a combination of words is
// allowed.
class AchievePropertyKeys : public SingletonSO<AchievePropertyKeys> {
public:
    struct CategoryKey {
        static void Describe(auto& d) {
            d.Field("type", &CategoryKey::type);
            d.Field("category", &CategoryKey::category);
        }

        int type = 0;  // an `AchievePropertyType`
        std::string category;
    };

    struct ActionKey {
        static void Describe(auto& d) {
            // Each member is paired with a quoted name, so renaming the member does not by itself
            // change the name under which it is described.
            d.Field("categories", &ActionKey::categories);
            d.Field("action", &ActionKey::action);
        }

        std::vector<std::string> categories;  // those that it goes with
        std::string action;
    };

    struct NameKey {
        static void Describe(auto& d) {
            d.Field("name", &NameKey::name);
            d.Field("desc", &NameKey::desc);
        }

        std::string name, desc;
    };

    bool IsExistsCategory(const std::string& category) const {
        // Whole words are compared, case included. An empty list gives false, and a word listed
        // twice still gives true.
        return std::ranges::count(categories, category, &CategoryKey::category) > 0;
    }
    // Looks at the word alone: true does not mean that the action goes with a particular category.
    bool IsExistsAction(const std::string& action) const {
        return std::ranges::count(actions, action, &ActionKey::action) > 0;
    }
    bool IsExistsName(const std::string& name) const { return std::ranges::count(names, name, &NameKey::name) > 0; }

    static void Describe(auto& d) {
        d.Field("categories", &AchievePropertyKeys::categories);
        d.Field("actions", &AchievePropertyKeys::actions);
        d.Field("names", &AchievePropertyKeys::names);
    }

    std::vector<CategoryKey> categories;
    std::vector<ActionKey> actions;
    std::vector<NameKey> names;
};

}  // namespace Zelkin::Achievement
