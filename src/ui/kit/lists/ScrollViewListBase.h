// The library's long list: a few item objects show any number of records while it scrolls. It can begin at a record,
// keeps its place when the records change, and works a scroll bar and two page buttons where it has them. Records are
// named by their `dataId`; one that the list lacks is ignored.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CenterOnChild.h"
#include "engine/ui/ScrollBar.h"
#include "enginekit/tasks/Task.h"
#include "ui/kit/lists/RecycledList.h"
#include "ui/kit/lists/ScrollViewItemBase.h"

namespace Zelkin {

class ScrollViewListBase : public RecycledList {
public:
    using Data = ScrollViewItemBase::Data;
    /// Shared with whoever hands it in: `RemoveData` changes theirs.
    using DataList = std::shared_ptr<std::vector<Data>>;
    using Items = std::vector<Ref<ScrollViewItemBase>>;

    NESTED_NAMED_ENUM(InitialFocusType, UseChildCentring, DirectMove);

    struct Config {
        Ref<Object> itemTemplate() const;

        std::string itemTemplatePath;
        Ref<Object> itemTemplateRef;  // goes before the path
        InitialFocusType initialFocusType = InitialFocusType::UseChildCentring;
        int dataIndex = 0;  // as `FocusItem` takes it
    };

    /// The items are made as soon as the list has been shown for a frame. Nothing happens without records.
    void Init(DataList records, Config config);
    /// From then on the records can be changed.
    bool started() const { return started_; }

    void SetDataList(DataList records, bool resetPos = false);
    void RemoveData(int dataId);
    /// Shows a newer form of a record that is in sight; the list of records stays as it is.
    void UpdateData(Data data, bool focus);
    Data GetData(int dataId) const;
    /// Among the records, and among the items; -1 when there is none.
    int GetDataIndex(int dataId) const;
    int GetItemIndex(int dataId) const;

    const Items& GetVisibleItems() const { return itemList; }
    void UpdateVisibleItems() { UpdateAllItem(); }
    void ClearItems() { DestroyItemsBeyond(0); }

    /// Direct, it jumps to the record at that place. Otherwise it centres the record with that *id*, or stays put for
    /// a negative one.
    void FocusItem(int dataIndex, bool isDirect);
    /// Glides there, if an item shows the record and the wrapping content centres its children.
    void CenterOn(int dataId);
    /// Jumps, so that the record stands at the view's content pivot.
    void CenterOnDirectly(int dataId);
    void CenterOnPrev() { CenterOnIndex(focusedDataIndex - 1); }
    void CenterOnNext() { CenterOnIndex(focusedDataIndex + 1); }

    /// A positive amount moves the content up or to the right.
    void Move(float amount);
    /// Until the scroll view has that local position.
    void Move(Vec3 target);
    // By a page, less one item; for vertical lists.
    void OnClick_ScrollUp();
    void OnClick_ScrollDn();
    /// Unless `directly`, the bar goes a fifth of the way.
    void UpdateScrollBar(bool directly = false);

    // In the wrapping content's space.
    Vec3 GetClipAreaBL() const { return {clipRect().min(), 0}; }
    Vec3 GetClipAreaTR() const { return {clipRect().max(), 0}; }
    float GetClipAreaL() const { return GetClipAreaBL().x; }
    float GetClipAreaB() const { return GetClipAreaBL().y; }
    float GetClipAreaR() const { return GetClipAreaTR().x; }
    float GetClipAreaT() const { return GetClipAreaTR().y; }
    /// Where the record would stand if the first item showed the first record.
    Vec3 GetItemVirtualLocalPos(int dataId) const;
    /// The point of the clip area that the view's content pivot names.
    Vec3 GetCenterLocalPos() const;

    /// The scroll view's local position while the list is at its beginning.
    Vec3 originScrollViewLocalPos() const;
    engine::DrawPanel& uiPanel() const { return scrollView->panel(); }
    void SetDepth(int depth) { uiPanel().depth = depth; }

    // Each of the two does nothing while its flag is off.
    void StartAnimation();
    void StartScaleAnimation();
    void StopScaleAnimation();
    void StartDistanceAnimation();
    void StopDistanceAnimation();

    void OnEnabled() override { StartAnimation(); }
    void OnDisabled() override;

    static void Describe(auto& d) {
        RecycledList::Describe(d);
        d.Field("scrollbar", &ScrollViewListBase::scrollbar);
        d.Field("btnScrollUp", &ScrollViewListBase::btnScrollUp);
        d.Field("btnScrollDn", &ScrollViewListBase::btnScrollDn);
        d.Field("columns", &ScrollViewListBase::columns);
        d.Field("itemScaleAct", &ScrollViewListBase::itemScaleAct);
        d.Operation("CenterOnPrev", &ScrollViewListBase::CenterOnPrev);
        d.Operation("CenterOnNext", &ScrollViewListBase::CenterOnNext);
    }

    // All three are optional.
    Ref<engine::ScrollBar> scrollbar;
    Ref<engine::Button> btnScrollUp, btnScrollDn;
    int columns = 0;  // for derived lists to read
    bool itemScaleAct = false;

    DataList itemDataList = std::make_shared<std::vector<Data>>();
    Items itemList;  // the pool
    int focusedDataIndex = -1;

protected:
    virtual void OnBeforeCreatingItems() { ClearItems(); }
    virtual void OnFocusItem(ScrollViewItemBase& /*item*/) {}

    int recordCount() const override { return std::ssize(*itemDataList); }

private:
    static Routine DoInit(Ref<ScrollViewListBase> self);
    void SetUp();
    void CreateItems();
    void DestroyItemsBeyond(int count);
    void OnUpdateListItem(Object& item, int realIndex, int dataIndex);
    void UpdateAllItem();
    /// Makes the moves, and only then fills the items, once.
    void Reposition(const Action& moves);
    /// At once; a glide that is under way within the bounds goes on.
    void KeepWithinBounds();

    void InitFocusCenterOn(int dataId);
    void InitFocusDirect(int dataIndex);
    void CenterOnIndex(int index);
    void OnFocusItemObject(Object& item);
    void FocusFirstItem();

    /// How far each item stands above the place of the view's first.
    std::vector<float> ItemHeights() const;
    void TurnPage(float amount);

    void InitScrollBar();
    void OnScrollBarPressed(bool isDown);
    void OnScrollBarDragged(Vec2) { OnScrollBarChanged(); }
    void OnScrollBarChanged();
    void OnDragStarted();
    void OnDragFinished() { taskUpdateScrollBar_.Stop(); }
    void OnMomentumMove();
    void OnStoppedMoving();
    Routine DoUpdateScrollBar();

    Routine DoScaleAnimation();
    Routine DoDistanceAnimation();

    Config config_;
    Task taskInit_;
    bool started_ = false;
    bool ignoreSetData_ = false;
    bool followsScrollBar_ = false;  // the view is on its way to where the bar stands
    Ref<engine::CenterOnChild> childCentring_;
    engine::RoutineHandle doScaleAnimation_, doDistanceAnimation_, taskUpdateScrollBar_;
};

}  // namespace Zelkin
