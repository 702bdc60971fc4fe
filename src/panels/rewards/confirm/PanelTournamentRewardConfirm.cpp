/*
 * Leads from the trophy to the cards by switching between two objects and two buttons. `Init`
 * fills the cards and fixes `cardCount_`, on which `OnClick_Next` then relies to pick the
 * animation.
 */
#include "panels/rewards/confirm/PanelTournamentRewardConfirm.h"

#include "core/text/Format.h"
#include "model/settings/UserStorage.h"
#include "panels/rewards/card/MarkAsNew.h"
#include "ui/PopupControl.h"

void PanelTournamentRewardConfirm::Init(const std::vector<DReward>& rewardList) {
    // Goes over the whole list, also the rewards for which no card is left.
    for (const DReward& reward : rewardList) MarkAsNew(reward);

    cardCount_ = std::min(rewardList.size(), itemInfoList.size());
    for (size_t i = 0; i < itemInfoList.size(); ++i) {
        itemInfoList[i]->object().SetActive(i < cardCount_);
        if (i < cardCount_) itemInfoList[i]->Init(rewardList[i]);
    }
    widPhase1->SetActive(true);
    widPhase2->SetActive(false);
    btnNext->object().SetActive(true);
    btnClose->object().SetActive(false);
    StartTweenDelay();
}

void PanelTournamentRewardConfirm::OnClick_Next() {
    // Without cards there is no animation to play, and its end is what brings the close button.
    if (cardCount_ == 0) return Close();
    widPhase1->SetActive(false);
    widPhase2->SetActive(true);
    btnNext->object().SetActive(false);
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // The clip is chosen by the number of cards: three play "LAni_PackagePurchaseCards03".
    animCards->Play(Format("LAni_PackagePurchaseCards0{0}", int(cardCount_)),
                    {this, &PanelTournamentRewardConfirm::OnCardsShown});
}

void PanelTournamentRewardConfirm::InitPanel() {
    autoStartTween = false;
    AddClick(btnNext, &PanelTournamentRewardConfirm::OnClick_Next);
    AddClick(btnClose, &PanelTournamentRewardConfirm::OnClick_Close);
    BasePanel::InitPanel();
}

void PanelTournamentRewardConfirm::OnCardsShown() {
    btnClose->object().SetActive(true);
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}
