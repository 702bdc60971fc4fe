// The prizes of a won tournament, in two steps: the trophy, and then the cards.
#pragma once

#include "enginekit/animation/AnimationEndListener.h"
#include "panels/rewards/card/ItemInfo.h"
#include "ui/common/PlainPanel.h"

class PanelTournamentRewardConfirm : public PlainPanel {
public:
    /// Shows as many as it has cards, and marks their cars and pets as new.
    void Init(const std::vector<DReward>& rewardList);
    void OnClick_Next();

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelTournamentRewardConfirm::btnClose);
        d.Field("btnNext", &PanelTournamentRewardConfirm::btnNext);
        d.Field("widPhase1", &PanelTournamentRewardConfirm::widPhase1);
        d.Field("widPhase2", &PanelTournamentRewardConfirm::widPhase2);
        d.Field("itemInfoList", &PanelTournamentRewardConfirm::itemInfoList);
        d.Field("animCards", &PanelTournamentRewardConfirm::animCards);
    }

    Ref<engine::Button> btnClose, btnNext;
    Ref<Object> widPhase1, widPhase2;
    std::vector<Ref<ItemInfo>> itemInfoList;
    Ref<Zelkin::AnimationEndListener> animCards;

protected:
    void InitPanel() override;

private:
    void OnCardsShown();

    size_t cardCount_ = 0;
};
