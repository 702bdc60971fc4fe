/*
 * Shows many records with few items: the wrap content hands each item a data index as it comes
 * round, and OnUpdateItem turns that into a record. Init keeps the records and runs SetUp once the
 * wrap content is ready. Jumps and changes of the list go through Reposition, which holds back the
 * items' full SetData until the moving is over.
 */
#include "ui/widgets/ScrollViewBase.h"

#include "storage/ResourceAssetProvider.h"

#include <algorithm>

// dataIndexForCenterOn is used as a dataID: SetUp passes it to CenterOnDirectly, which looks up
// its index. -1 centres nothing.
void ScrollViewBase::Init(std::string itemTemplatePath, DataList records, int dataIndexForCenterOn, bool itemScaleAct) {
    itemTemplatePath_ = std::move(itemTemplatePath);
    if (records.empty()) return;
    itemDataList = std::move(records);
    itemScaleAct_ = itemScaleAct;
    if (wrapContent->isReady()) return SetUp(dataIndexForCenterOn);

    // The wait is not the object's own: a panel's content is still switched off when its `Init` runs.
    const auto isReadyOrGone = [content = wrapContent] { return !content || content->isReady(); };
    engine::Routines::After(engine::Until(isReadyOrGone), {this, [=, this] { SetUp(dataIndexForCenterOn); }});
}

void ScrollViewBase::InitWithSortToShowTarget(std::string itemTemplatePath, DataList records, int targetDataID) {
    // Set before Init, which may run SetUp before it returns. SetUp uses the id once and puts it
    // back to -1.
    dataIdForSort_ = targetDataID;
    Init(std::move(itemTemplatePath), std::move(records));
}

void ScrollViewBase::SetDataList(DataList records, bool resetPos) {
    itemDataList = std::move(records);
    Reposition([this, resetPos] {
        CreateItems();
        resetPos ? ResetPosition() : KeepPosition();
    });
}

void ScrollViewBase::RemoveData(int dataID) {
    DataList rest = itemDataList;
    // An unknown id gives nullptr, which removes no record, though the list is still laid out
    // again.
    std::erase(rest, GetData(dataID));
    SetDataList(std::move(rest));
}

ScrollViewBase::Data ScrollViewBase::GetData(int dataID) const {
    const int index = IndexOf(dataID);
    return index < 0 ? nullptr : itemDataList[index];
}

void ScrollViewBase::CenterOn(int dataID) {
    const Ref<ScrollViewItemBase> item = ItemShowing(dataID);
    if (item && centerOnChild_) centerOnChild_->CenterOn(item->object());
}

void ScrollViewBase::CenterOnDirectly(int dataID) {
    const int index = IndexOf(dataID);
    if (index < 0) return;
    Reposition([this, index] {
        // The distance from the middle of the view to the record: with items of 100 and a clip
        // from -150 to 350, index 5 gives 500 - 100 = 400.
        ScrollOn(index * GetItemSize() - (clip().start + clip().end) / 2);
        if (!centerOnChild_) scrollView->RestrictWithinBounds(true);
    });
    // Only now, after the scroll, can an item be expected to show this record, and CenterOn needs
    // one.
    CenterOn(dataID);
}

void ScrollViewBase::SortToShowPerfectly(int dataID) {
    const int index = IndexOf(dataID);
    if (index < 0 || IsItemShownPerfectly(dataID)) return;
    const Span item = SpanOf(index, GetItemVisualSize()), seen = clip();
    // Moves no further than needed: with 0 to 300 in view, an item from 250 to 350 gives 350 - 300
    // = 50.
    Reposition([=, this] { ScrollOn(item.start < seen.start ? item.start - seen.start : item.end - seen.end); });
}

bool ScrollViewBase::IsItemShownPerfectly(int dataID) const {
    if (!ItemShowing(dataID)) return false;
    // An aligned item may end a hair outside through float arithmetic and should still count as
    // whole.
    constexpr float Rounding = 0.05f;
    const Span item = SpanOf(IndexOf(dataID), GetItemVisualSize()), seen = clip();
    return item.start >= seen.start - Rounding && item.end <= seen.end + Rounding;
}

void ScrollViewBase::OnFrame() {
    for (const Ref<ScrollViewItemBase>& item : itemList) {
        if (itemScaleAct_) ScaleItem(*item);
        if (itemDistanceAct) SpreadItem(*item, spread());
    }
}

void ScrollViewBase::SetUp(int dataIdToCenter) {
    onBeforeCreatingItems();
    CreateItems();
    centerOnChild_ = wrapContent->object().Get<engine::CenterOnChild>();
    if (centerOnChild_) centerOnChild_->onCenter.Set({this, &ScrollViewBase::OnCenter});
    if (dataIdToCenter != -1) CenterOnDirectly(dataIdToCenter);
    if (dataIdForSort_ != -1) SortToShowPerfectly(std::exchange(dataIdForSort_, -1));
    OnFrame();
}

void ScrollViewBase::CreateItems() {
    const int records = std::ssize(itemDataList);
    for (; std::ssize(itemList) > records; itemList.pop_back()) itemList.back()->object().DestroyNow();
    // Makes only the missing items: with 20 records, room for 6 and 4 already there, i runs over 4
    // and 5.
    for (int i = std::ssize(itemList); i < std::min(records, GetMaxItemNum()); ++i) {
        const Ref<Object> original = Zelkin::ResourceAssetProvider::Load(itemTemplatePath_);
        itemList.push_back(MakeItem(*original, i)->Get<ScrollViewItemBase>());
        itemList.back()->Init(i, this);
    }
    Rewrap({this, &ScrollViewBase::OnUpdateItem});
}

void ScrollViewBase::OnUpdateItem(Object& item, int, int dataIndex) {
    // An index may be negative: -3 shows record 3, as 3 does. One beyond the list leaves the item
    // as it was.
    if (std::abs(dataIndex) >= std::ssize(itemDataList)) return;
    const Data& record = itemDataList[std::abs(dataIndex)];
    const Ref<ScrollViewItemBase> shown = item.Get<ScrollViewItemBase>();
    ignoreSetData_ ? shown->SetBaseData(record) : shown->SetData(record);
}

void ScrollViewBase::OnCenter(Object& item) {
    const Ref<ScrollViewItemBase> centred = item.Get<ScrollViewItemBase>();
    curCenterDataIndex = IndexOf(centred->GetDataID());
    onFocusItem(*centred);
}

void ScrollViewBase::CenterOnIndex(int index) {
    if (index >= 0 && index < std::ssize(itemDataList)) CenterOnDirectly(itemDataList[index]->dataID);
}

void ScrollViewBase::Reposition(const Action& moves) {
    // While this is set, OnUpdateItem gives items only their base data, so a long jump does not
    // fill an item for every record it passes.
    ignoreSetData_ = true;
    engine::Guarded(moves);
    ignoreSetData_ = false;
    // Walks a copy, since an item's SetData may lead to a change of itemList, which would break a
    // loop over the list itself.
    for (const Ref<ScrollViewItemBase>& item : std::vector(itemList)) {
        if (item && item->data) item->SetData(item->data);
    }
}

int ScrollViewBase::IndexOf(int dataID) const {
    // If two records share an id, the first is found.
    const auto found = std::ranges::find(itemDataList, dataID, &ScrollViewItemBase::DataBase::dataID);
    return found == itemDataList.end() ? -1 : found - itemDataList.begin();
}

Ref<ScrollViewItemBase> ScrollViewBase::ItemShowing(int dataID) const {
    const auto found = std::ranges::find(itemList, dataID, [](const auto& item) { return item->GetDataID(); });
    return found == itemList.end() ? nullptr : *found;
}
