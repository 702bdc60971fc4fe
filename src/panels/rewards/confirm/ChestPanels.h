// The rewards that were earned by play, and come out of a chest (`ChestReveal`).
// Here are PanelAdvClearReward, PanelRac5ClearReward, PanelAdvChapterClearReward and PanelCrazyRewardView.
#pragma once

#include "panels/rewards/confirm/PanelRewardConfirmBase.h"
#include "panels/rewards/confirm/PanelRewardViewBase.h"

/// A stage's present, shown in the lobby.
class PanelAdvClearReward : public PanelRewardConfirmBase {
public:
    void Close() override {
        if (IsCloseBtnEnabled()) onClickClose();
    }

    Action onClickClose;  // the opener's, which has to close the panel

protected:
    void InitPanel() override;
};

/// For the league's last week.
class PanelRac5ClearReward : public PanelAdvClearReward {
public:
    static void Describe(auto& d) {
        PanelAdvClearReward::Describe(d);
        d.Field("imgTrophy", &PanelRac5ClearReward::imgTrophy);
    }

    Ref<engine::Sprite> imgTrophy;

protected:
    void InitPanel() override;
};

class PanelAdvChapterClearReward : public PanelRewardViewBase {
public:
    void Init(CheckedPtr<DReward> reward) { reward_ = std::move(reward); }
    void Init(const DReward& reward) { Init(MakeChecked<DReward>(reward)); }

    static void Describe(auto& d) {
        PanelRewardViewBase::Describe(d);
        d.Field("titleClear", &PanelAdvChapterClearReward::titleClear);
    }

    Ref<engine::Label> titleClear;

protected:
    void InitPanel() override;
    CheckedPtr<DReward> GetRewardInfo() const override { return reward_; }

private:
    CheckedPtr<DReward> reward_;
};

/// For the crazy chapter that has just been completed.
class PanelCrazyRewardView : public PanelRewardViewBase {
public:
    void Close() override { onClickClose(); }

    Action onClickClose;  // the opener's, which has to close the panel

protected:
    void InitPanel() override;
    CheckedPtr<DReward> GetRewardInfo() const override;
};
