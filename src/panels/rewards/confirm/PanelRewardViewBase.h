// The base of the panels that show one reward which they look up themselves. They close only while their button shows.
#pragma once

#include "panels/rewards/card/ItemInfo.h"
#include "ui/BasePanel.h"

class PanelRewardViewBase : public BasePanel {
public:
    void Close() override {
        if (btnClose->object().activeSelf()) DestroyWithTween();
    }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelRewardViewBase::btnClose);
        d.Field("itemInfo", &PanelRewardViewBase::itemInfo);
    }

    Ref<engine::Button> btnClose;
    Ref<ItemInfo> itemInfo;

protected:
    void InitPanel() override {
        autoStartTween = false;
        BasePanel::InitPanel();
        AddClick(btnClose, &PanelRewardViewBase::OnClick_Close);
        StartTweenDelay([this] { itemInfo->Init(GetRewardInfo()); });
    }

    virtual CheckedPtr<DReward> GetRewardInfo() const = 0;
};
