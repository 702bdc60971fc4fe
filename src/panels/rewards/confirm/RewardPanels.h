// The one-reward panels that differ only in where their reward comes from, and two plain ones.
// Here are PanelAchievementReward, PanelAdRewardConfirm, PanelEventRewardConfirm, PanelMsgReward,
// PanelSpinRewardConfirm, PanelRaceClearReward, PanelCrazyRewardPreview, PanelLevelUp and PanelWatchAdResult.
#pragma once

#include "engine/ui/Grid.h"
#include "panels/rewards/confirm/PanelRewardConfirmBase.h"
#include "panels/rewards/confirm/PanelRewardViewBase.h"

struct DMail;
struct DQuest;

class PanelAchievementReward : public PanelRewardConfirmBase {
public:
    using PanelRewardConfirmBase::Init;
    void Init(const DQuest& achievementInfo);
};

/// For a video that was watched to its end.
class PanelAdRewardConfirm : public PanelRewardConfirmBase {
public:
    using PanelRewardConfirmBase::Init;
    void Init(const DReward& reward) override;
    /// Shows the first two.
    void Init(const std::vector<DReward>& rewardList);

    static void Describe(auto& d) {
        PanelRewardConfirmBase::Describe(d);
        d.Field("grid", &PanelAdRewardConfirm::grid);
        d.Field("itemInfo2", &PanelAdRewardConfirm::itemInfo2);
    }

    Ref<engine::Grid> grid;
    Ref<ItemInfo> itemInfo2;
};

class PanelEventRewardConfirm : public PanelRewardConfirmBase {};

class PanelMsgReward : public PanelRewardConfirmBase {
public:
    using PanelRewardConfirmBase::Init;
    void Init(const DMail& msgInfo);
};

class PanelSpinRewardConfirm : public PanelRewardConfirmBase {};

class PanelRaceClearReward : public PanelRewardConfirmWithTween {
public:
    void Close() override;
};

/// What the current crazy chapter's chest holds.
class PanelCrazyRewardPreview : public PanelRewardViewBase {
protected:
    CheckedPtr<DReward> GetRewardInfo() const override;
};

/// For a level that no part of the game counts yet.
class PanelLevelUp : public BasePanel {
public:
    /// From `{"level": 3, "score": 1200}`.
    void Init(std::string_view json);
    void OnClickClose() { DestroyWithTween(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("lblLevel", &PanelLevelUp::lblLevel);
        d.Field("lblFruitScore", &PanelLevelUp::lblFruitScore);
        d.Operation("OnClickClose", &PanelLevelUp::OnClickClose);
    }

    Ref<engine::Label> lblLevel, lblFruitScore;
};

class PanelWatchAdResult : public BasePanel {
public:
    void Init(int amount);
    void OnClick_Close() override { DestroyWithTween(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("lblAmount", &PanelWatchAdResult::lblAmount);
    }

    Ref<engine::Label> lblAmount;

protected:
    void InitPanel() override;
};
