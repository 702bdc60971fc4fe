// Shows what was in the free box.
#pragma once

#include "panels/rewards/card/ItemInfo.h"
#include "ui/BasePanel.h"

class PanelRandomBoxPurchaseResult : public BasePanel {
public:
    void Init(const DReward& rewardData) {
        // The reward is captured by value, because the reference may no longer hold when the
        // delayed body runs.
        StartTweenDelay([this, rewardData] { itemInfo->Init(rewardData); });
    }
    void Close() override { DestroyWithTween(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelRandomBoxPurchaseResult::btnClose);
        d.Field("itemInfo", &PanelRandomBoxPurchaseResult::itemInfo);
    }

    Ref<engine::Button> btnClose;
    Ref<ItemInfo> itemInfo;

protected:
    void InitPanel() override {
        // Leaves the start of the tween to Init, which has the reward and fills the card as part
        // of it.
        autoStartTween = false;
        AddClick(btnClose, &PanelRandomBoxPurchaseResult::OnClick_Close);
        BasePanel::InitPanel();
    }
};
