/*
 * Shows one booster and carries out its selection, either from the stock or by taking the price
 * out of the wallet on screen. A click goes to the owning BoosterBase, which decides and calls
 * Select or Deselect here. `info_` holds the price and stock as of the last Init, and
 * `reservedAt_` tells whether a price is held and against which state of the wallet.
 */
#include "panels/modes/ready/boosters/ItemShopBoost.h"

#include "core/text/Format.h"
#include "model/G.h"
#include "model/events/Payloads.h"
#include "model/records/DMoney.h"
#include "panels/modes/ready/boosters/BoosterBase.h"
#include "panels/rewards/card/PanelItemInfo.h"
#include "ui/PopupControl.h"
#include "ui/widgets/LabelStyleBuyable.h"

namespace {

PlimboEventType CoachTapOf(TYPE_BOOST type) {
    switch (type) {
        case TYPE_BOOST::Booster2: return PlimboEventType::CLICK_GAME_READY_BTN_BOOSTER_2;
        case TYPE_BOOST::Booster3: return PlimboEventType::CLICK_GAME_READY_BTN_BOOSTER_3;
        default: return PlimboEventType::CLICK_GAME_READY_BTN_BOOSTER_1;
    }
}

}  // namespace

void ItemShopBoost::Init(Ref<BoosterBase> owner) {
    owner_ = owner;
    info_.emplace(kind());
    labelStyleBuyable_->SetData(info_->moneyType, info_->price);
    lblCoin->SetText(ToText(info_->price, "N0"));
    sprCoinIcon->SetSpriteName(info_->moneyType == TYPE_MONEY::coin ? "Icon_Coin" : "Icon_Gem");
    ShowLock();
    Refresh();
}

// Expects a slot that is not selected yet, since a second call would take the price twice. The
// owner sees to that by testing `isSelected()` or clearing first.
bool ItemShopBoost::Select() {
    if (IsNoFree()) {
        if (!G.MONEY->IsBuyable(price())) return false;
        // Lowers the shared balance at once, so the next slot's check counts only what is left.
        purse() -= info_->price;
        reservedAt_ = G.MONEY->updates;
    }
    isSelected_ = true;
    Refresh();
    return true;
}

void ItemShopBoost::Deselect() {
    // Leaves early when nothing was selected. That also covers the owner's first Clear, when
    // `info_` is still empty and Refresh could not read it.
    if (!std::exchange(isSelected_, false)) return;
    GiveBack();
    Refresh();
}

DPrice ItemShopBoost::price() const {
    return *G.PRICE->GetBoosterPrice(kind());
}

void ItemShopBoost::OnClickSelect() {
    if (owner_) owner_->OnClick_Boost(*this);
}

void ItemShopBoost::OnClick_Info() {
    if (const auto panel = PopupControl::OpenPopup<PanelItemInfo>(TYPE_POPUP::ItemInfo)) panel->Init(kind());
}

void ItemShopBoost::OnCreated() {
    labelStyleBuyable_ = object().Add<LabelStyleBuyable>();
    labelStyleBuyable_->Init(lblCoin);
    btnInfo->onClick.Set({this, &ItemShopBoost::OnClick_Info});
    ShowLock();
    if (G.ED) G.ED->AddEventListener(CoachTapOf(type), this, &ItemShopBoost::OnCoachTap);
}

int& ItemShopBoost::purse() const {
    return info_->moneyType == TYPE_MONEY::coin ? G.MONEY->coin : G.MONEY->cube;
}

// A balance that the server has told since knows nothing of the reservation: there is nothing to give back to it.
void ItemShopBoost::GiveBack() {
    // Emptying `reservedAt_` makes a second call harmless, such as the one from OnDestroyed after
    // Deselect. A price of 100 taken at update 7 is added back while the count is still 7; at 8
    // nothing is added. A booster from the stock leaves it empty and returns no money.
    const std::optional<int> reservedAt = std::exchange(reservedAt_, {});
    if (G.MONEY && reservedAt == G.MONEY->updates) purse() += info_->price;
}

void ItemShopBoost::ShowLock() {
    const bool isLocked = !G.ME || IsLock();
    widBoostLock->SetActive(isLocked);
    btnInfo->object().SetActive(!isLocked);
}

void ItemShopBoost::Refresh() {
    if (IsLock()) return;
    sprBgSelected->SetActive(isSelected_);
    widPriceDone->SetActive(isSelected_);
    widPriceCoin->SetActive(!isSelected_ && IsNoFree());
    widUse->SetActive(!isSelected_ && !IsNoFree());
    widPriceFree->SetActive(!IsNoFree());
    // The stock on show already lacks the chosen one: 3 in stock reads 2 while selected.
    if (!IsNoFree()) lblFreeCount->SetText(std::to_string(info_->count - (isSelected_ ? 1 : 0)));
}

// The coach never spends the player's money, and does not undo a choice that was stored.
void ItemShopBoost::OnCoachTap(const EUIEvent&) {
    if (info_ && !IsNoFree() && !isSelected_) OnClickSelect();
}
