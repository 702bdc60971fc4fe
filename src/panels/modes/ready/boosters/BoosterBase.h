// The three boosters of a ready panel. The choice is kept in the preferences, one for each mode, and taken again at the
// next opening. Only the server charges for it, at the start; until then it is reserved in the wallet on screen.
#pragma once

#include "model/settings/UserStorage.h"
#include "panels/modes/ready/boosters/ItemShopBoost.h"

#include <optional>

class BoosterBase : public Component {
public:
    /// Shows prices and stocks, and takes the stored choice as far as it can be paid. From now on it does so again
    /// whenever the server has told the account anew.
    void Init();
    /// Chooses nothing and gives back what was reserved. The stored choice stays.
    void Clear();
    /// The server has charged for the choice, which stays on show.
    void Settle() { seenUpdates_.reset(); }
    /// Of all modes.
    static void ClearSaveData();

    void OnClick_Boost(ItemShopBoost& slot);

    /// "101": the first and the third.
    std::string GetBoosterInfoForServer() const;
    void TrackBuy(std::string_view place) const;

    void OnFrame() override;

    static void Describe(auto& d) { d.Field("boostItems", &BoosterBase::boostItems); }

    std::vector<Ref<ItemShopBoost>> boostItems;

protected:
    virtual const Preference::Numbers& savedChoice() const = 0;

private:
    void Check();
    void Save() const;

    std::optional<int> seenUpdates_;  // of the wallet, while the player can choose
};

class StageBooster : public BoosterBase {
    const Preference::Numbers& savedChoice() const override { return UserStorage::Game::boosterLockAdv; }
};

class CrazyBooster : public BoosterBase {
    const Preference::Numbers& savedChoice() const override { return UserStorage::Game::boosterLockCrazy; }
};

class RaceBooster : public BoosterBase {
    const Preference::Numbers& savedChoice() const override { return UserStorage::Game::boosterLockRace; }
};
