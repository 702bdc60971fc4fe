// How far a group has been collected: the gauge that leads to its prize, and a mark for each member.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "panels/collection/lists/InvenGroupList.h"

class PanelInvenBase;

class CollectionLevelGuage : public Component {
public:
    void Init(Ref<PanelInvenBase> panel);
    /// Shows the panel's current group.
    void Set();

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("progressBar", &CollectionLevelGuage::progressBar);
        d.Field("rewardStateList", &CollectionLevelGuage::rewardStateList);
        d.Field("btnReward", &CollectionLevelGuage::btnReward);
        d.Field("lblGroupName", &CollectionLevelGuage::lblGroupName);
        d.Field("lblCount", &CollectionLevelGuage::lblCount);
        d.Field("prizeIcon", &CollectionLevelGuage::prizeIcon);
    }

    Ref<engine::ProgressBar> progressBar;
    std::vector<Ref<Object>> rewardStateList;  // by `PanelInvenBase::RewardState`
    Ref<engine::Button> btnReward;             // belongs into the state "Possible": a refused claim closes the panel
    Ref<engine::Label> lblGroupName, lblCount;
    Ref<InvenGroupIconBase> prizeIcon;
    Ref<PanelInvenBase> inven;
};

class CollectionLevelMarkItem : public Component {
public:
    void Hide() { Show(false, false); }
    void Enable() { Show(true, false); }
    void Disable() { Show(false, true); }

    static void Describe(auto& d) {
        d.Field("enableObj", &CollectionLevelMarkItem::enableObj);
        d.Field("disableObj", &CollectionLevelMarkItem::disableObj);
    }

    Ref<Object> enableObj, disableObj;

private:
    void Show(bool lit, bool unlit);
};

class CollectionLevelMark : public Component {
public:
    static constexpr int FIRST_STEP_MAX_LEVEL = 5;  // further marks show once the level has passed these

    void Set(int collectionLevel, int maxLevel);

    static void Describe(auto& d) { d.Field("itemList", &CollectionLevelMark::itemList); }

    std::vector<Ref<CollectionLevelMarkItem>> itemList;
};
