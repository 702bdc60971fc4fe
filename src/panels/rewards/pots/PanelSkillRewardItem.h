// The piggy bank's pots as a stack of cards, taken off from the top. Coins and gems fly into the lobby's counters.
#pragma once

#include "panels/rewards/card/ItemInfo.h"
#include "ui/BasePanel.h"

class PanelSkillRewardItem : public BasePanel {
public:
    void Init() { StartTweenDelay(); }
    /// Centres a stack of so many cards.
    void SetCardTable(int count);
    /// Deals the next card, if there is one left.
    void AddItemInfo(const DReward& reward);
    void ShowOkBtns();
    void HideOkBtns() { SetOkBtns(false); }

    void OnClick_Ok();
    void OnClick_AllOk();
    /// The back key takes them all.
    void Close() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("itemInfoList", &PanelSkillRewardItem::itemInfoList);
        d.Field("btnOk", &PanelSkillRewardItem::btnOk);
        d.Field("btnAllOk", &PanelSkillRewardItem::btnAllOk);
        d.Field("trfCards", &PanelSkillRewardItem::trfCards);
    }

    std::vector<Ref<ItemInfo>> itemInfoList;
    Ref<engine::Button> btnOk, btnAllOk;
    Ref<Object> trfCards;

protected:
    void InitPanel() override;
    void LazyDestroy() override;

private:
    void SetOkBtns(bool shown);
    /// Those of the cards below would peep out in scraps.
    void ShowWordsFrom(int index);
    void CloseTopCard();
    void OnCardClosed();

    int curIndex_ = -1;  // the top card
    bool closesAll_ = false;
};
