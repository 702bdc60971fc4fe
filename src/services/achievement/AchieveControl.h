// The door to the library's local achievements: a game counts what happens, and learns what that has unlocked.
//
//     for (int id : control.Incr("enemy", "stomp", "snail", false, 1, true)) Give(control.GetReward(id));
#pragma once

#include "enginekit/objects/SingletonMB.h"

#include <map>
#include <string_view>
#include <vector>

namespace Zelkin::Achievement {

class AchieveControl : public SingletonMB<AchieveControl> {
public:
    using Ids = std::vector<int>;
    using Key = std::string_view;

    /// Reads the counters. What they unlock already is not new.
    void Init();
    void Flush();
    void Clear();

    /// Of the items that the keys reach, the narrowest first: all three, without the name, without the action, the
    /// category alone.
    const std::vector<int>& GetAvailableHashes(Key category, Key action, Key name);

    // With `matchAll`, keys mean just the item that has all three; without it, every item that they reach.

    /// The value of the narrowest, or -1 when there is none.
    int Get(Key category, Key action, Key name, bool matchAll);
    /// 0 for an item that does not exist.
    int Get(int itemId) const;
    int GetByHash(int hash) const;

    // With `checkUnlock` these give the achievements that they have unlocked, and save; without it, neither.
    Ids Set(Key category, Key action, Key name, bool matchAll, int progress, bool checkUnlock);
    Ids Incr(Key category, Key action, Key name, bool matchAll, int amount, bool checkUnlock);
    // Unlike `Get`, these two take the number itself as the store's key: to reach an item, pass its hash.
    Ids Set(int itemId, int progress, bool checkUnlock);
    Ids Incr(int itemId, int amount, bool checkUnlock);

    /// Since the last such check. Saves the counters.
    Ids GetNewUnlockedAchieveIds();
    /// 0 for an achievement that does not exist.
    int GetReward(int id) const;

    Ids unlockedAchieveIds;  // at the last check

private:
    std::vector<int> ChooseHashes(std::string_view operation, Key category, Key action, Key name, bool matchAll);

    std::map<int, std::vector<int>> availableHasheLookup_;  // by the hash of the three keys
};

}  // namespace Zelkin::Achievement
