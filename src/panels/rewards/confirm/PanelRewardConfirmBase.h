// The bases of the panels that show one reward which their opener hands over. They stay hidden until `Init` is called.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "panels/rewards/card/ItemInfo.h"
#include "ui/BasePanel.h"

class PanelRewardConfirmBase : public BasePanel {
public:
    virtual void Init(const DReward& reward);
    void Init(const CheckedPtr<DReward>& reward) { Init(ItemInfo::OrNoAds(reward)); }

    void Close() override { DestroyWithTween(); }
    bool IsCloseBtnEnabled() const { return btnClose->object().activeSelf(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelRewardConfirmBase::btnClose);
        d.Field("itemInfo", &PanelRewardConfirmBase::itemInfo);
        d.Field("imgRewardIcon", &PanelRewardConfirmBase::imgRewardIcon);
        d.Field("lbRewardNum", &PanelRewardConfirmBase::lbRewardNum);
    }
    /// The card, the icon and the number may each be left out.
    static Ref<Object> MakeMissingLink(Object&, std::string_view, const std::type_info&) { return {}; }

    Ref<engine::Button> btnClose;
    Ref<ItemInfo> itemInfo;
    Ref<engine::Sprite> imgRewardIcon;
    Ref<engine::Label> lbRewardNum;

protected:
    void InitPanel() override;
};

/// The reward makes an entrance of its own, and the button comes only after it.
class PanelRewardConfirmWithTween : public PanelRewardConfirmBase {
public:
    static void Describe(auto& d) {
        PanelRewardConfirmBase::Describe(d);
        d.Field("rewardTweener", &PanelRewardConfirmWithTween::rewardTweener);
    }

    Ref<Object> rewardTweener;

protected:
    void InitPanel() override;
    void StopRewardTweens();

private:
    void OnEnd_RewardTween();

    std::vector<Ref<engine::Tweener>> rewardTweenList_;
};
