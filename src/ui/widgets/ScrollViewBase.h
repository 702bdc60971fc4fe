// The base of the game's lists: a few item objects show any number of records while the list scrolls. Records are named
// by their `dataID`; one that the list lacks is ignored.
#pragma once

#include "engine/ui/CenterOnChild.h"
#include "ui/kit/lists/RecycledList.h"
#include "ui/widgets/ScrollViewItemBase.h"

#include <string>

class ScrollViewBase : public Zelkin::RecycledList {
public:
    using Data = ScrollViewItemBase::Data;
    using DataList = std::vector<Data>;

    /// The items are made as soon as the list has been shown for a frame; none for an empty list.
    void Init(std::string itemTemplatePath, DataList records, int dataIndexForCenterOn = -1, bool itemScaleAct = false);
    void InitWithSortToShowTarget(std::string itemTemplatePath, DataList records, int targetDataID);
    void SetDataList(DataList records, bool resetPos = false);
    void RemoveData(int dataID);
    Data GetData(int dataID) const;

    /// Glides there, if an item shows the record.
    void CenterOn(int dataID);
    void CenterOnDirectly(int dataID);
    void CenterOnPrev() { CenterOnIndex(curCenterDataIndex - 1); }
    void CenterOnNext() { CenterOnIndex(curCenterDataIndex + 1); }
    /// Scrolls as little as shows the record whole.
    void SortToShowPerfectly(int dataID);

    bool IsItemShownPerfectly(int dataID) const;
    /// Without the gap between two.
    virtual int GetItemVisualSize() const { return GetItemSize(); }

    /// For items to call.
    virtual void OnClick_Item(int /*itemRealIndex*/, Data) {}

    void OnFrame() override;

    DataList itemDataList;                          // in the order shown
    std::vector<Ref<ScrollViewItemBase>> itemList;  // the pool
    int curCenterDataIndex = -1;
    Delegate<void(ScrollViewItemBase&)> onFocusItem;  // when it is centred
    Action onBeforeCreatingItems;

protected:
    int recordCount() const override { return std::ssize(itemDataList); }

private:
    void SetUp(int dataIdToCenter);
    void CreateItems();
    void OnUpdateItem(Object& item, int poolIndex, int dataIndex);
    void OnCenter(Object& item);
    void CenterOnIndex(int index);

    /// Makes the moves, and only then fills the items, once.
    void Reposition(const Action& moves);
    /// -1 when there is no such record.
    int IndexOf(int dataID) const;
    Ref<ScrollViewItemBase> ItemShowing(int dataID) const;

    std::string itemTemplatePath_;
    Ref<engine::CenterOnChild> centerOnChild_;
    int dataIdForSort_ = -1;
    bool itemScaleAct_ = false;
    bool ignoreSetData_ = false;
};
