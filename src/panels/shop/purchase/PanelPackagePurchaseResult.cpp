/*
 * Marks the rewards as new, then hides the close button behind a block popup while the cards are
 * dealt. The end of the deal opens the message panel and undoes both. Closing dispatches the event
 * for a successful purchase.
 */
#include "panels/shop/purchase/PanelPackagePurchaseResult.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "panels/rewards/card/MarkAsNew.h"
#include "ui/PopupControl.h"

void PanelPackagePurchaseResult::Init(std::vector<DReward> rewardList, TYPE_POPUP messagePanel, std::string name) {
    for (const DReward& reward : rewardList) MarkAsNew(reward);
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    ShowButton(false);

    const auto onDealt = [this, messagePanel] {
        if (messagePanel != TYPE_POPUP::none) PopupControl::OpenPopup(messagePanel);
        ShowButton(true);
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    };
    // Captures copies of the list and the name, since Init's parameters may be gone when this
    // runs.
    StartTweenDelay([=, this] {
        if (!name.empty()) lbName->SetText(name);
        DealCards(rewardList, {this, onDealt});
    });
}

void PanelPackagePurchaseResult::Close() {
    DestroyWithTween();
    G.DispatchEvent(EventCreator::SuccessEventShopPurchase());
}

void PanelPackagePurchaseResult::ShowButton(bool show) {
    btnClose->object().SetActive(show);
    if (objBtnShadow) objBtnShadow->SetActive(show);
}
