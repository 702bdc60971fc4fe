/*
 * Keeps three things in step: the boosters chosen in the slots, the choice stored for the mode,
 * and the prices reserved in the wallet on screen. Init rebuilds all of it and notes the wallet's
 * update count; OnFrame runs Init again once that count has moved. While `seenUpdates_` is empty,
 * after Clear or Settle, clicks are ignored and nothing is rebuilt.
 */
#include "panels/modes/ready/boosters/BoosterBase.h"

#include "model/G.h"
#include "model/records/DMoney.h"
#include "panels/shop/money/OfferMoney.h"
#include "services/analytics/AnalyticControl.h"

void BoosterBase::Init() {
    // Has to come before the slots are read again: a slot gives back the price it holds in
    // `info_`, which its Init replaces.
    Clear();
    for (const Ref<ItemShopBoost>& slot : boostItems) slot->Init(this);
    Check();
    seenUpdates_ = G.MONEY->updates;
}

void BoosterBase::Clear() {
    seenUpdates_.reset();
    for (const Ref<ItemShopBoost>& slot : boostItems) slot->Deselect();
}

void BoosterBase::ClearSaveData() {
    using namespace UserStorage::Game;
    for (const Preference::Numbers& choice : {boosterLockAdv, boosterLockCrazy, boosterLockRace}) choice.Set({0, 0, 0});
}

void BoosterBase::OnClick_Boost(ItemShopBoost& slot) {
    if (!seenUpdates_ || slot.IsLock()) return;
    if (slot.isSelected()) {
        slot.Deselect();
    } else if (!slot.Select()) {
        OfferMoney(slot.price());
    }
    Save();
}

std::string BoosterBase::GetBoosterInfoForServer() const {
    std::string text;
    for (const Ref<ItemShopBoost>& slot : boostItems) text += slot->isSelected() ? '1' : '0';
    return text;
}

void BoosterBase::TrackBuy(std::string_view place) const {
    for (size_t i = 0; i < boostItems.size(); ++i) {
        if (!boostItems[i]->isSelected() || !boostItems[i]->IsNoFree()) continue;
        Zelkin::AnalyticControl::TrackBuy(fmt::format("BOOSTER_{}", i + 1), 1, place);
    }
}

void BoosterBase::OnFrame() {
    if (seenUpdates_ && *seenUpdates_ != G.MONEY->updates) Init();
}

void BoosterBase::Check() {
    const std::vector<int> stored = savedChoice()();
    for (size_t i = 0; i < std::min(stored.size(), boostItems.size()); ++i) {
        // A booster that cannot be paid stays unselected, and the Save below drops it. With {1, 0,
        // 1} stored and a wallet that can pay for only one, the first is reserved, the third fails
        // and {1, 0, 0} is stored.
        if (stored[i] == 1 && !boostItems[i]->IsLock()) boostItems[i]->Select();
    }
    Save();
}

void BoosterBase::Save() const {
    std::vector<int> choice;
    for (const Ref<ItemShopBoost>& slot : boostItems) choice.push_back(slot->isSelected());
    savedChoice().Set(choice);
}
