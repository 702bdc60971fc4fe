// Explains one kind of reward, such as a booster, on its card.
#pragma once

#include "panels/rewards/card/ItemInfo.h"
#include "ui/common/PlainPanel.h"

class PanelItemInfo : public PlainPanel {
public:
    void Init(TYPE_REWARD rewardType) {
        // The reward is made from its type and two zeros, because the panel explains a kind and
        // not a certain gift.
        StartTweenDelay([this, rewardType] { itemInfo->Init(DReward(rewardType, 0, 0)); });
    }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("itemInfo", &PanelItemInfo::itemInfo);
        d.Field("btnClose", &PanelItemInfo::btnClose);
    }

    Ref<ItemInfo> itemInfo;
    Ref<engine::Button> btnClose;

protected:
    void InitPanel() override {
        // Init starts the tween, and fills the card in the callback that it passes along.
        autoStartTween = false;
        AddClick(btnClose, &PanelItemInfo::Close);
        BasePanel::InitPanel();
    }
};
