/*
 * Deals rewards onto a stack of cards and takes them off again, one by one or all in a run.
 * `curIndex_` is the top card and is -1 when the stack is empty; `AddItemInfo` raises it and
 * `OnCardClosed` lowers it. Closing goes round between `CloseTopCard` and `OnCardClosed`, which
 * either waits for the next tap or carries on until the panel is destroyed.
 */
#include "panels/rewards/pots/PanelSkillRewardItem.h"

#include "engine/animation/Tweens.h"
#include "engine/object/Scene.h"
#include "engine/ui/Label.h"
#include "lobby/parts/LobbyCounters.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "ui/PopupControl.h"

namespace {

constexpr float HalfCardStep = 44;

/// None for a reward that has no counter to fly to.
Ref<LobbyCounter> CounterFor(TYPE_REWARD type) {
    if (type == TYPE_REWARD::coin) return engine::Scene::FindComponent<LobbyCoin>();
    if (type == TYPE_REWARD::cube) return engine::Scene::FindComponent<LobbyPlimstal>();
    return {};
}

}  // namespace

void PanelSkillRewardItem::SetCardTable(int count) {
    // Three cards put the stack at x = -132, which is 44 to the left for each card.
    trfCards->SetLocalPosition(Vec3(-HalfCardStep * count, trfCards->localPosition().y, 0));
}

void PanelSkillRewardItem::AddItemInfo(const DReward& reward) {
    if (curIndex_ + 1 == std::ssize(itemInfoList)) return;
    ItemInfo& card = *itemInfoList[++curIndex_];
    card.Init(reward);
    if (const Ref<LobbyCounter> counter = CounterFor(reward.type)) card.InitRewardActControl(counter->GetIconPos());
    card.Open();
    // The new card and the one right below it keep their words; those further down lose them.
    ShowWordsFrom(curIndex_ - 1);
}

void PanelSkillRewardItem::ShowOkBtns() {
    SetOkBtns(true);
    ShowWordsFrom(curIndex_);
}

void PanelSkillRewardItem::OnClick_Ok() {
    btnOk->object().SetActive(false);
    // At the last card, or with none, there is nothing more for the second button to take.
    if (curIndex_ <= 0) HideOkBtns();
    CloseTopCard();
}

void PanelSkillRewardItem::OnClick_AllOk() {
    HideOkBtns();
    closesAll_ = true;
    CloseTopCard();
}

void PanelSkillRewardItem::Close() {
    // `btnOk` is hidden while a card is closing, so a call in the middle of that does nothing.
    if (btnOk->object().activeSelf()) OnClick_AllOk();
}

void PanelSkillRewardItem::InitPanel() {
    autoStartTween = false;
    for (const Ref<ItemInfo>& card : itemInfoList) card->object().SetActive(false);
    HideOkBtns();
    AddClick(btnOk, &PanelSkillRewardItem::OnClick_Ok);
    AddClick(btnAllOk, &PanelSkillRewardItem::OnClick_AllOk);
    BasePanel::InitPanel();
}

// The claim has stopped both counters, also one into which nothing has flown.
void PanelSkillRewardItem::LazyDestroy() {
    G.DispatchEvent(EventCreator::EndSkillRewardActGem());
    G.DispatchEvent(EventCreator::EndSkillRewardActCoin());
    BasePanel::LazyDestroy();
}

void PanelSkillRewardItem::SetOkBtns(bool shown) {
    btnOk->object().SetActive(shown);
    btnAllOk->object().SetActive(shown);
}

void PanelSkillRewardItem::ShowWordsFrom(int index) {
    for (int i = 0; i <= curIndex_; ++i) {
        for (const auto& label : itemInfoList[i]->object().GetAllBelow<engine::Label>()) label->SetEnabled(i >= index);
    }
}

void PanelSkillRewardItem::CloseTopCard() {
    if (curIndex_ < 0) {
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        return DestroyWithoutTween();
    }
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // The card below gets its words back before the top one has gone.
    ShowWordsFrom(curIndex_ - 1);
    itemInfoList[curIndex_]->Close({this, &PanelSkillRewardItem::OnCardClosed});
}

void PanelSkillRewardItem::OnCardClosed() {
    // The old index is also the number of cards left: when the third card goes, this is 2,
    // `curIndex_` becomes 1 and the stack moves to x = -88.
    const int cardsLeft = curIndex_--;
    engine::Tweens::MoveAxis(*trfCards, 0, -HalfCardStep * cardsLeft, 0.2f, engine::Space::local);
    // With no card left, this call finds `curIndex_` at -1 and ends the panel.
    if (cardsLeft == 0 || closesAll_) return CloseTopCard();
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    btnOk->object().SetActive(true);
}
