// The base of the game's lists: a few item objects show any number of records while the list scrolls. Records are named
// by their `dataID`; one that the list lacks is ignored.
#pragma once

#include "engine/ui/CenterOnChild.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/WrapContent.h"
#include "ui/widgets/ScrollViewItemBase.h"

#include <string>

class ScrollViewBase : public Component {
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
    bool IsAllItemInClipArea(float padding = 0) const;
    bool IsVertical() const { return scrollView->movement == engine::ScrollView::Movement::vertical; }
    /// From one item to the next.
    int GetItemSize() const { return std::max(wrapContent->itemSize, 1); }
    /// Without the gap between two.
    virtual int GetItemVisualSize() const { return GetItemSize(); }
    int GetMaxItemNum() const { return static_cast<int>(clipSize() / GetItemSize()) + 4; }

    /// For items to call.
    virtual void OnClick_Item(int /*itemRealIndex*/, Data) {}

    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("wrapContent", &ScrollViewBase::wrapContent);
        d.Field("scrollView", &ScrollViewBase::scrollView);
        d.Field("distLimit", &ScrollViewBase::distLimit);
        d.Field("scaleMax", &ScrollViewBase::scaleMax);
        d.Field("scaleFactor", &ScrollViewBase::scaleFactor);
        d.Field("itemDistanceAct", &ScrollViewBase::itemDistanceAct);
        d.Field("maxDistanceMark", &ScrollViewBase::maxDistanceMark);
        d.Field("centerMark", &ScrollViewBase::centerMark);
    }

    Ref<engine::WrapContent> wrapContent;
    Ref<engine::ScrollView> scrollView;

    // Items swell near the middle of the screen, when `Init` asks for it.
    float distLimit = 1;  // world units
    float scaleMax = 1;   // what is added in the very middle
    float scaleFactor = 1;
    // Their children move away from the centre mark, the further the nearer they are to the other mark.
    bool itemDistanceAct = false;
    Ref<Object> maxDistanceMark, centerMark;

    DataList itemDataList;                          // in the order shown
    std::vector<Ref<ScrollViewItemBase>> itemList;  // the pool
    int curCenterDataIndex = -1;
    Delegate<void(ScrollViewItemBase&)> onFocusItem;  // when it is centred
    Action onBeforeCreatingItems;

private:
    /// A stretch of the list, measured in the direction of reading from the middle of the first record.
    struct Span {
        float start, end;
    };

    void SetUp(int dataIdToCenter);
    void CreateItems();
    void OnUpdateItem(Object& item, int poolIndex, int dataIndex);
    void OnCenter(Object& item);
    void CenterOnIndex(int index);

    /// Makes the moves, and only then fills the items, once.
    void Reposition(const Action& moves);
    void ResetPosition();
    void ScrollOn(float distance);
    Span clip() const;
    float clipSize() const { return glm::dot(scrollView->panel().size(), scrollView->axis()); }
    Span SpanOf(int index, int size) const;
    /// -1 when there is no such record.
    int IndexOf(int dataID) const;
    Ref<ScrollViewItemBase> ItemShowing(int dataID) const;

    void ScaleItems();
    void SpreadItems();

    std::string itemTemplatePath_;
    Ref<engine::CenterOnChild> centerOnChild_;
    int dataIdForSort_ = -1;
    bool itemScaleAct_ = false;
    bool ignoreSetData_ = false;
};
