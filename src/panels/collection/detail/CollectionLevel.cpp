/*
 * Draws a group's progress in two ways: a gauge that fills towards the prize, and a row of marks
 * that are lit, unlit or hidden. The gauge reads its figures from the inventory panel, so `Init`
 * has to come before `Set`.
 */
#include "panels/collection/detail/CollectionLevel.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "panels/collection/inven/PanelInvenBase.h"
#include "ui/widgets/WidgetUtil.h"

void CollectionLevelGuage::Init(Ref<PanelInvenBase> panel) {
    inven = panel;
    Set();
}

void CollectionLevelGuage::Set() {
    // Capped so that a group past its goal still reads as full: 7 owned of 5 needed shows "5 / 5".
    const int needed = inven->GetCollectionCondition(), counted = std::min(inven->GetCollectionLevel(), needed);
    progressBar->SetValue(float(counted) / needed);
    lblCount->SetText(fmt::format("{} / {}", counted, needed));
    lblGroupName->SetText(inven->GetRewardInvenData()->GetCollectionInfo().name());
    prizeIcon->Set(inven->curGid);
    WidgetUtil::ToggleItems(rewardStateList, static_cast<int>(inven->GetRewardState()), true);
}

void CollectionLevelGuage::OnCreated() {
    btnReward->onClick.Set({this, [] { G.DispatchEvent(EventCreator::ClickCollectionRewardBtn()); }});
}

void CollectionLevelMarkItem::Show(bool lit, bool unlit) {
    enableObj->SetActive(lit);
    disableObj->SetActive(unlit);
}

void CollectionLevelMark::Set(int collectionLevel, int maxLevel) {
    // With a maximum of 8, level 3 lights three marks and leaves two unlit, level 6 lights six of
    // eight, and level 0 hides them all.
    const int shown = collectionLevel < 1                       ? 0
                      : collectionLevel <= FIRST_STEP_MAX_LEVEL ? FIRST_STEP_MAX_LEVEL
                                                                : maxLevel;
    for (int i = 0; i < std::ssize(itemList); ++i) {
        i < collectionLevel ? itemList[i]->Enable() : i < shown ? itemList[i]->Disable() : itemList[i]->Hide();
    }
}
