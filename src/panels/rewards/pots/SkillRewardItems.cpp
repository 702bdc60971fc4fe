/*
 * Sets the filled pots out on shuffled places and later deals them as cards. `Init` fills
 * `rewardItemList_`, which keeps the object, the shadow and the reward of each pot together.
 * `PlayGettingAct` hands that list over to the routine `Deal`, which hides each pot as its card
 * appears.
 */
#include "panels/rewards/pots/SkillRewardItems.h"

#include "core/collections/ListExtensions.h"
#include "engine/physics/Collider.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "panels/rewards/pots/PanelSkillRewardItem.h"
#include "storage/ResourceAssetProvider.h"
#include "ui/PopupControl.h"

#include <algorithm>

namespace {

/// In "LobbyKit/Items"; null for a kind that has none.
const char* PotTemplate(TYPE_REWARD type) {
    using enum TYPE_REWARD;
    switch (type) {
        case coin: return "PI_Coin";
        case cube: return "PI_ItemGem";
        case bube: return "PI_ItemGemBlack";
        case key1: return "PI_ItemKeyA";
        case key2: return "PI_ItemKeyB";
        case key3: return "PI_ItemKeyC";
        case revive: return "PI_ItemTicketA";
        case booster1: return "PI_ItemTicketB";
        case booster2: return "PI_ItemTicketC";
        case booster3: return "PI_ItemTicketD";
        case spin1D:
        case spin4H:
        case tbox1D:
        case tbox4H:
        case car:
        case pet:
        case carGatcha:
        case petGatcha:
        case carGatchaTicket:
        case petGatchaTicket: return "PI_ItemRandomBox";
        default: return nullptr;
    }
}

}  // namespace

void SkillRewardItems::Init(std::vector<Ref<Object>> pivotList) {
    // All shadows go first, so a place that gets no pot shows none.
    for (const Ref<Object>& place : pivotList) place->child(0).SetActive(false);
    if (IsAllEmpty()) return;

    // The list came by value, so the caller's order stays as it was.
    ListExtensions::Shuffle(pivotList);
    for (const auto& [type, count] : G.ME->pots) {
        if (rewardItemList_.size() == pivotList.size()) break;
        if (count <= 0 || !PotTemplate(type)) continue;

        // The number of pots placed so far is also the index of the next free place. With two
        // placed, the third pot takes `pivotList[2]`, and a pot that is skipped uses up no place.
        const Ref<Object> place = pivotList[rewardItemList_.size()];
        const Ref<Object> shadow = &place->child(0);
        const Ref<Object> original = Zelkin::ResourceAssetProvider::Load(PotTemplate(type), "LobbyKit/Items");
        shadow->SetActive(true);
        rewardItemList_.push_back({original->Instantiate(place), shadow, DReward(type, 1, count)});
    }
    // Pots may be filled and yet have no template; if that holds for all of them, there is nothing
    // to tap.
    SetTappable(!rewardItemList_.empty());
}

void SkillRewardItems::PlayGettingAct() {
    ColliderOff();
    const auto panel = PopupControl::OpenPopup<PanelSkillRewardItem>(TYPE_POPUP::skillRewardItem);
    if (!panel) return;
    panel->Init();
    panel->SetCardTable(std::ssize(rewardItemList_));
    // The exchange leaves the member list empty, so the same pots are not dealt twice. The routine
    // runs on the panel and owns its items by value, as they must last through its waits.
    panel->StartRoutine(Deal(std::exchange(rewardItemList_, {}), panel));
}

bool SkillRewardItems::IsAllEmpty() {
    return std::ranges::none_of(G.ME->pots, [](const auto& pot) { return pot.second > 0; });
}

Routine SkillRewardItems::Deal(std::vector<RewardItem> items, Ref<PanelSkillRewardItem> panel) {
    const engine::Wait betweenCards = engine::Seconds(0.4);
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    for (const RewardItem& each : items) {
        each.item->SetActive(false);
        each.shadow->SetActive(false);
        panel->AddItemInfo(each.reward);
        co_await betweenCards;
    }
    // With no items the loop has not waited at all, so one pause is made here before the buttons
    // show.
    if (items.empty()) co_await betweenCards;
    panel->ShowOkBtns();
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

void SkillRewardItems::SetTappable(bool tappable) {
    if (const auto collider = object().Get<engine::Collider>()) collider->SetEnabled(tappable);
}
