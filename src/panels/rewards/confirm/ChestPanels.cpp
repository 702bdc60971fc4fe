/*
 * Each panel lets its base set itself up and then plays the ChestReveal, which has to sit on the
 * same object. The panels differ in where the reward comes from and in what they add to the
 * layout.
 */
#include "panels/rewards/confirm/ChestPanels.h"

#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DCrazyLobby.h"
#include "panels/rewards/confirm/ChestReveal.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"

void PanelAdvClearReward::InitPanel() {
    PanelRewardConfirmBase::InitPanel();
    object().Get<ChestReveal>()->Play();
}

void PanelRac5ClearReward::InitPanel() {
    // Set before the base call, because that one already starts the reveal.
    imgTrophy->SetSpriteName(GSApi::local().GetLeagueIcon(G.prevLeagueOld));
    PanelAdvClearReward::InitPanel();
}

void PanelAdvChapterClearReward::InitPanel() {
    titleClear->SetText(Localization2::Get(Format("@UI_DYN_REWARD_3|{0}", G.LOBBY_ADV->openedChapterId)));
    PanelRewardViewBase::InitPanel();
    object().Get<ChestReveal>()->Play();
}

void PanelCrazyRewardView::InitPanel() {
    PanelRewardViewBase::InitPanel();
    object().Get<ChestReveal>()->Play();
}

CheckedPtr<DReward> PanelCrazyRewardView::GetRewardInfo() const {
    // Wraps the reward of `completeInfo`, which has to be set before the panel asks for it.
    return MakeChecked<DReward>(DCrazyLobby::completeInfo->reward);
}
