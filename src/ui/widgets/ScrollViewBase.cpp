#include "ui/widgets/ScrollViewBase.h"

#include "core/text/Format.h"
#include "storage/ResourceAssetProvider.h"
#include "ui/widgets/WidgetUtil.h"

#include <algorithm>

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
    dataIdForSort_ = targetDataID;
    Init(std::move(itemTemplatePath), std::move(records));
}

void ScrollViewBase::SetDataList(DataList records, bool resetPos) {
    itemDataList = std::move(records);
    Reposition([this, resetPos] {
        CreateItems();
        if (resetPos || IsAllItemInClipArea()) return ResetPosition();
        scrollView->Stop();
        const Span last = SpanOf(std::ssize(itemDataList) - 1, GetItemSize());
        if (clip().start >= last.start) ScrollOn(last.end - clip().end);
    });
}

void ScrollViewBase::RemoveData(int dataID) {
    DataList rest = itemDataList;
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
        ScrollOn(index * GetItemSize() - (clip().start + clip().end) / 2);
        if (!centerOnChild_) scrollView->RestrictWithinBounds(true);
    });
    CenterOn(dataID);
}

void ScrollViewBase::SortToShowPerfectly(int dataID) {
    const int index = IndexOf(dataID);
    if (index < 0 || IsItemShownPerfectly(dataID)) return;
    const Span item = SpanOf(index, GetItemVisualSize()), seen = clip();
    Reposition([=, this] { ScrollOn(item.start < seen.start ? item.start - seen.start : item.end - seen.end); });
}

bool ScrollViewBase::IsItemShownPerfectly(int dataID) const {
    if (!ItemShowing(dataID)) return false;
    constexpr float Rounding = 0.05f;
    const Span item = SpanOf(IndexOf(dataID), GetItemVisualSize()), seen = clip();
    return item.start >= seen.start - Rounding && item.end <= seen.end + Rounding;
}

bool ScrollViewBase::IsAllItemInClipArea(float padding) const {
    return clipSize() + padding >= itemDataList.size() * GetItemSize();
}

void ScrollViewBase::OnFrame() {
    if (itemScaleAct_) ScaleItems();
    if (itemDistanceAct) SpreadItems();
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
    for (int i = std::ssize(itemList); i < std::min(records, GetMaxItemNum()); ++i) {
        const Ref<Object> original = Zelkin::ResourceAssetProvider::Load(itemTemplatePath_);
        const Ref<Object> made = WidgetUtil::AddChild(&wrapContent->object(), *original);
        made->name = Format("{0:00}", i);
        itemList.push_back(made->Get<ScrollViewItemBase>());
        itemList.back()->Init(i, this);
    }

    wrapContent->minIndex = IsVertical() ? -std::max(records - 1, 1) : 0;
    wrapContent->maxIndex = IsVertical() ? 0 : records - 1;
    wrapContent->onItem = {this, &ScrollViewBase::OnUpdateItem};
    wrapContent->Refresh();
    if (IsAllItemInClipArea()) scrollView->disableDragIfFits = true;
}

void ScrollViewBase::OnUpdateItem(Object& item, int, int dataIndex) {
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
    ignoreSetData_ = true;
    engine::Guarded(moves);
    ignoreSetData_ = false;
    for (const Ref<ScrollViewItemBase>& item : std::vector(itemList)) {
        if (item && item->data) item->SetData(item->data);
    }
}

void ScrollViewBase::ResetPosition() {
    scrollView->MoveRelative(scrollView->panel().clipOffset());
}

// The wrapping content keeps up with a move of any length.
void ScrollViewBase::ScrollOn(float distance) {
    scrollView->MoveRelative(IsVertical() ? Vec2(0, distance) : Vec2(-distance, 0));
}

ScrollViewBase::Span ScrollViewBase::clip() const {
    const engine::Rect rect = scrollView->panel().RectIn(wrapContent->object());
    return IsVertical() ? Span{-rect.max().y, -rect.y} : Span{rect.x, rect.max().x};
}

ScrollViewBase::Span ScrollViewBase::SpanOf(int index, int size) const {
    const float middle = index * GetItemSize();
    return {middle - size / 2.f, middle + size / 2.f};
}

int ScrollViewBase::IndexOf(int dataID) const {
    const auto found = std::ranges::find(itemDataList, dataID, &ScrollViewItemBase::DataBase::dataID);
    return found == itemDataList.end() ? -1 : found - itemDataList.begin();
}

Ref<ScrollViewItemBase> ScrollViewBase::ItemShowing(int dataID) const {
    const auto found = std::ranges::find(itemList, dataID, [](const auto& item) { return item->GetDataID(); });
    return found == itemList.end() ? nullptr : *found;
}

void ScrollViewBase::ScaleItems() {
    for (const Ref<ScrollViewItemBase>& item : itemList) {
        const float distance = std::abs(item->GetScaleTarget().position()[IsVertical()]);
        const float nearness = distance < distLimit ? (distLimit - distance) / distLimit : 0;
        item->SetScale((1 + scaleMax * nearness * nearness) * scaleFactor);
    }
}

void ScrollViewBase::SpreadItems() {
    const float centre = centerMark->position().x, reach = std::abs(centre - maxDistanceMark->position().x);
    for (const Ref<ScrollViewItemBase>& item : itemList) {
        const float offset = item->object().position().x - centre;
        const float rate = std::abs(offset) < reach ? std::abs(offset) / reach : 1;
        offset < 0 ? item->MoveVisualToLeft(rate) : item->MoveVisualToRight(rate);
    }
}
