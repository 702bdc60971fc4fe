// The records, the items and the focus. ScrollViewListBaseControls.cpp has the scroll bar, the page buttons and the
// animations.
#include "ui/kit/lists/ScrollViewListBase.h"

#include "engine/assets/Templates.h"

namespace Zelkin {

Ref<Object> ScrollViewListBase::Config::itemTemplate() const {
    return itemTemplateRef ? itemTemplateRef : engine::Templates::Load(itemTemplatePath);
}

// An empty or null list changes nothing, not even the config. Stopping the former wait keeps two
// calls in a row from both reaching SetUp.
void ScrollViewListBase::Init(DataList records, Config config) {
    if (!records || records->empty()) return;
    config_ = std::move(config);
    itemDataList = std::move(records);
    taskInit_.Stop();
    taskInit_ = Task(DoInit(this));
}

// The wait is not the object's own: a panel's content may still be switched off when it calls `Init`.
Routine ScrollViewListBase::DoInit(Ref<ScrollViewListBase> self) {
    while (self && !self->wrapContent->isReady()) co_await engine::NextFrame();
    if (self) self->SetUp();
}

// The items must exist before the focus is set, as focusing looks for them in itemList. The bounds
// are checked after it, since it may have scrolled.
void ScrollViewListBase::SetUp() {
    OnBeforeCreatingItems();
    ResetPosition();
    CreateItems();
    InitScrollBar();
    FocusItem(config_.dataIndex, config_.initialFocusType == InitialFocusType::DirectMove);
    KeepWithinBounds();
    UpdateScrollBar(true);
    if (btnScrollUp) btnScrollUp->onClick.Add({this, &ScrollViewListBase::OnClick_ScrollUp});
    if (btnScrollDn) btnScrollDn->onClick.Add({this, &ScrollViewListBase::OnClick_ScrollDn});
    started_ = true;
    StartAnimation();
}

// Null becomes an empty list, since the lookups dereference itemDataList. The caller's vector is
// shared, not copied, so RemoveData erases from it too.
void ScrollViewListBase::SetDataList(DataList records, bool resetPos) {
    itemDataList = records ? std::move(records) : std::make_shared<std::vector<Data>>();
    Reposition([this, resetPos] {
        CreateItems();
        resetPos ? ResetPosition() : KeepPosition();
    });
}

void ScrollViewListBase::RemoveData(int dataId) {
    const int index = GetDataIndex(dataId);
    if (index < 0) return;
    itemDataList->erase(itemDataList->begin() + index);
    SetDataList(itemDataList);
}

// Reaches only a record that an item holds at the moment; for any other nothing happens.
void ScrollViewListBase::UpdateData(Data data, bool focus) {
    const int index = GetItemIndex(data->dataId);
    if (index < 0) return;
    const Ref<ScrollViewItemBase> item = itemList[index];
    item->SetData(std::move(data));
    if (focus) item->SetFocus(true);
}

ScrollViewListBase::Data ScrollViewListBase::GetData(int dataId) const {
    const int index = GetDataIndex(dataId);
    return index < 0 ? nullptr : (*itemDataList)[index];
}

int ScrollViewListBase::GetDataIndex(int dataId) const {
    const auto found = std::ranges::find(*itemDataList, dataId, &ScrollViewItemBase::DataBase::dataId);
    return found == itemDataList->end() ? -1 : found - itemDataList->begin();
}

int ScrollViewListBase::GetItemIndex(int dataId) const {
    const auto found = std::ranges::find(itemList, dataId, [](const auto& item) { return item->GetDataId(); });
    return found == itemList.end() ? -1 : found - itemList.begin();
}

// With items of 100 in a view of 500 the pool is 5 + 4 = 9, or fewer when there are fewer records.
// Items that already exist are kept.
void ScrollViewListBase::CreateItems() {
    DestroyItemsBeyond(recordCount());
    for (int i = std::ssize(itemList); i < std::min(recordCount(), GetMaxItemNum()); ++i) {
        const Ref<ScrollViewItemBase> item = MakeItem(*config_.itemTemplate(), i)->Get<ScrollViewItemBase>();
        item->Init(i, this);
        itemList.push_back(item);
    }
    // Only after the loop, for the callback reaches into itemList by place in the pool.
    Rewrap({this, &ScrollViewListBase::OnUpdateListItem});
    // 20 records of 100 in a view of 500 give 500 / (500 + 1500) = 0.25.
    if (scrollbar) scrollbar->SetBarSize(overhang() > 0 ? GetClipAreaSize() / (GetClipAreaSize() + overhang()) : 1);
}

void ScrollViewListBase::DestroyItemsBeyond(int count) {
    // Taken from the end, so that the others keep a wrapIndex equal to their place in itemList.
    for (; std::ssize(itemList) > count; itemList.pop_back()) {
        itemList.back()->OnBeforeDestroy();
        itemList.back()->object().DestroyNow();
    }
}

void ScrollViewListBase::OnUpdateListItem(Object&, int realIndex, int dataIndex) {
    // Vertical lists pass 0, -1, -2 and so on. A place beyond the records is skipped, such as the
    // -1 that Rewrap allows for a single record.
    if (std::abs(dataIndex) >= recordCount()) return;
    const Data& record = (*itemDataList)[std::abs(dataIndex)];
    ignoreSetData_ ? itemList.at(realIndex)->SetBaseData(record) : itemList.at(realIndex)->SetData(record);
}

void ScrollViewListBase::UpdateAllItem() {
    for (const Ref<ScrollViewItemBase>& item : Items(itemList)) {
        if (const Data record = item ? GetData(item->GetDataId()) : nullptr) item->SetData(record);
    }
}

// A long move can hand an item one record after another, so meanwhile items only take them, and
// show the last one at the end. Calls must not be nested: the inner one would lower the flag too
// early.
void ScrollViewListBase::Reposition(const Action& moves) {
    ignoreSetData_ = true;
    engine::Guarded(moves);
    ignoreSetData_ = false;
    UpdateScrollBar(true);
    UpdateAllItem();
}

void ScrollViewListBase::KeepWithinBounds() {
    if (glm::length(scrollView->ConstrainOffset()) > 0.01f) scrollView->RestrictWithinBounds(true);
}

void ScrollViewListBase::FocusItem(int dataIndex, bool isDirect) {
    isDirect ? InitFocusDirect(dataIndex) : InitFocusCenterOn(dataIndex);
}

void ScrollViewListBase::InitFocusCenterOn(int dataId) {
    childCentring_ = wrapContent->object().Get<engine::CenterOnChild>();
    // Without a CenterOnChild, childCentring_ stays empty and CenterOn focuses the item at once.
    if (childCentring_) childCentring_->onCenter.Set({this, &ScrollViewListBase::OnFocusItemObject});
    dataId < 0 ? FocusFirstItem() : CenterOnDirectly(dataId);
}

void ScrollViewListBase::InitFocusDirect(int dataIndex) {
    if (dataIndex >= GetVisibleItemCount()) {
        const int halfPage = engine::RoundToInt(GetVisibleItemCount() * 0.5f);
        const int first = std::min(recordCount() - 1, dataIndex) - halfPage;
        if (first <= 0) return;
        Reposition([this, first] {
            ResetPosition();
            // With 20 records of 100 in a view of 400, index 10 gives first = 8 and scrolls 800;
            // index 19 would give 1700, held to the overhang of 1600.
            ScrollOn(std::clamp(overhang(), 0.f, float(first) * GetItemSize()));
        });
    }
    FocusFirstItem();
}

void ScrollViewListBase::CenterOn(int dataId) {
    const int index = GetItemIndex(dataId);
    if (index < 0) return;
    Object& item = itemList[index]->object();
    childCentring_ ? childCentring_->CenterOn(item) : OnFocusItemObject(item);
}

// Scrolls there first, so that wrapping gives the record to an item; only then can CenterOn find
// it. The reset comes before measuring because GetItemVirtualLocalPos counts from the first item.
void ScrollViewListBase::CenterOnDirectly(int dataId) {
    if (GetDataIndex(dataId) < 0 || itemList.empty()) return;
    Reposition([this, dataId] {
        ResetPosition();
        Move(glm::dot(Vec2(GetCenterLocalPos() - GetItemVirtualLocalPos(dataId)), scrollView->axis()));
        if (childCentring_) KeepWithinBounds();  // now, for later it would cut the glide short
    });
    CenterOn(dataId);
}

void ScrollViewListBase::CenterOnIndex(int index) {
    if (index >= 0 && index < recordCount()) CenterOnDirectly((*itemDataList)[index]->dataId);
}

void ScrollViewListBase::OnFocusItemObject(Object& item) {
    const Ref<ScrollViewItemBase> focused = item.Get<ScrollViewItemBase>();
    // Set before OnFocusItem, so that an override can read it.
    focusedDataIndex = GetDataIndex(focused->GetDataId());
    OnFocusItem(*focused);
}

void ScrollViewListBase::FocusFirstItem() {
    if (!itemList.empty()) OnFocusItemObject(itemList.front()->object());
}

void ScrollViewListBase::Move(float amount) {
    scrollView->MoveRelative(scrollView->axis() * amount);
    UpdateScrollBar(true);
}

void ScrollViewListBase::Move(Vec3 target) {
    const Object& view = scrollView->object();
    // Divided by the view's scale: 100 units to go at scale 0.5 make a move of 200.
    Move((target - view.localPosition())[IsVertical()] / view.localScale()[IsVertical()]);
}

Vec3 ScrollViewListBase::GetItemVirtualLocalPos(int dataId) const {
    // With the first item at 0 and items of 100, the record at index 3 is at x 300, or at y -300
    // in a vertical list.
    return itemList.at(0)->object().localPosition() - Vec3(Onwards(float(GetDataIndex(dataId)) * GetItemSize()), 0);
}

Vec3 ScrollViewListBase::GetCenterLocalPos() const {
    const engine::Rect area = clipRect();
    return {area.min() + area.size() * SharesOf(scrollView->contentPivot), 0};
}

Vec3 ScrollViewListBase::originScrollViewLocalPos() const {
    const Object& view = scrollView->object();
    // Where the view would stand unscrolled: at -300 with a clipOffset of 300 and scale 1, that is
    // 0.
    return view.localPosition() + Vec3(uiPanel().clipOffset(), 0) * view.localScale();
}

}  // namespace Zelkin
