/*
 * Builds the row of group tabs and keeps one of them current. The list makes a record for each
 * group in the kind's table, and the tabs draw themselves from those records. A tap reaches the
 * list as an event, an arrow steps from the current group, and both end in Choose, which marks the
 * tab and sends the event for the panel. The select mark is separate: it follows the unit in use.
 */
#include "panels/collection/lists/InvenGroupList.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "storage/ResourceAssetProvider.h"
#include "storage/tables/Tables.h"
#include "ui/widgets/WidgetUtil.h"

#include <algorithm>

void InvenGroupIconBase::Set(int gid) {
    Zelkin::ResourceAssetProvider::SetTexture(tex, kind().groupPicture(gid), kind().pictureFolder);
}

void InvenGroupListItemBase::SetData(Data record) {
    // The base takes the record first, because realData() and the steps below read it from there.
    ScrollViewItemBase::SetData(std::move(record));
    const int gid = realData().groupID;
    object().name = fmt::format("Group{}", gid);
    SetState();
    for (const auto& icon : iconList) icon->Set(gid);
    SetNewMark();
    SetAmount();
    SetSelectMark();
    for (const auto& label : lblNameList) label->SetText(kind().table().GetCollection(gid)->name());
}

void InvenGroupListItemBase::SetState() {
    WidgetUtil::ToggleItems(stateList, static_cast<int>(realData().state), true);
}

void InvenGroupListItemBase::SetNewMark() {
    for (const auto& mark : newMarkList) mark->SetActive(realData().hasNew);
}

void InvenGroupListItemBase::SetAmount() {
    const GroupData& group = realData();
    has->SetActive(group.level > 0);
    noHas->SetActive(group.level < 1);
    // With 3 of 4 owned the bar stands at 0.25. The cast prevents an integer division, which would
    // give 0 until the group is complete. An owned member also means that maxLevel is at least 1.
    if (group.level > 0) amountProgressBar->SetValue(1 - float(group.level) / group.maxLevel);
}

void InvenGroupListItemBase::OnCreated() {
    for (const auto& button : buttonList) button->onClick.Set({this, &InvenGroupListItemBase::OnClick});
    if (!G.ED) return;
    // A tab listens for both kinds, but compares with the unit in use of its own kind, so the
    // other kind's event leaves its mark as it was.
    G.ED->AddEventListener(PlimboEventType::CHANGE_MY_PLIMBO_ON_UI, this, &InvenGroupListItemBase::OnChangeUnit);
    G.ED->AddEventListener(PlimboEventType::CHANGE_MY_PET_ON_UI, this, &InvenGroupListItemBase::OnChangeUnit);
}

void InvenGroupListItemBase::SetSelectMark() {
    for (const auto& mark : selectMarkList) mark->SetActive(data && IsSame(kind().inUse().group));
}

void InvenGroupListItemBase::OnClick() {
    G.DispatchEvent(EventCreator::ClickGroupListItem(realData().groupID));
}

void InvenGroupListBase::Init(int selectedGID) {
    curGID = selectedGID;
    itemDataList = GetItemDataList();
    // The states go into the records before the tabs are built, since SetData shows the state it
    // finds there.
    MarkCurrent();
    InitWithSortToShowTarget(kind().groupTemplate, itemDataList, GetDataIndex(curGID));
}

InvenGroupListBase::GroupData* InvenGroupListBase::GetData(int gid) const {
    for (const Data& record : itemDataList) {
        if (auto& group = static_cast<GroupData&>(*record); group.groupID == gid) return &group;
    }
    return nullptr;
}

int InvenGroupListBase::GetDataIndex(int gid) const {
    const GroupData* group = GetData(gid);
    return group ? group->dataID : -1;
}

void InvenGroupListBase::OnCreated() {
    btnPrev->onClick.Set({this, [this] { OnClick_Move(-1); }});
    btnNext->onClick.Set({this, [this] { OnClick_Move(1); }});
    if (!G.ED) return;
    G.ED->AddEventListener(PlimboEventType::CLICK_GROUP_LIST_ITEM, this, &InvenGroupListBase::OnClickGroupListItem);
}

ScrollViewBase::DataList InvenGroupListBase::GetItemDataList() const {
    DataList records;
    for (const int gid : kind().table().GetCollectionIds()) {
        const std::vector<int>& members = kind().table().GetCollection(gid)->units;
        // The id is the record's position in the list, which the arrows and IsLastGroup rely on.
        const auto group = std::make_shared<GroupData>(std::ssize(records));
        group->groupID = gid;
        group->level = kind().Level(gid);
        group->maxLevel = std::ssize(members);
        group->hasNew = std::ranges::any_of(members, kind().isNew);
        records.push_back(group);
    }
    return records;
}

void InvenGroupListBase::OnClick_Move(int steps) {
    // The base's lookup is named in full because GetData here takes a group id, not an index. A
    // null record means there is no tab to step to.
    const Data record = ScrollViewBase::GetData(GetDataIndex(curGID) + steps);
    if (!record) return;
    SortToShowPerfectly(record->dataID);
    Choose(static_cast<GroupData&>(*record).groupID);
}

void InvenGroupListBase::OnClickGroupListItem(const EUIEvent& click) {
    Choose(click.id);
}

// The event goes last, so a listener finds curGID and the marks already changed.
void InvenGroupListBase::Choose(int gid) {
    curGID = gid;
    MarkCurrent();
    G.DispatchEvent(EventCreator::ClickGroupBtn(gid));
}

// A sole group hides both arrows. In a list with groups, an id that is not among them has index
// -1, is neither first nor last, and leaves both arrows on.
void InvenGroupListBase::MarkCurrent() {
    using enum InvenGroupListItemBase::State;
    for (const Data& record : itemDataList) {
        auto& group = static_cast<GroupData&>(*record);
        group.state = group.groupID == curGID ? Selected : NoSelected;
    }
    ForEachItem(&InvenGroupListItemBase::SetState);
    btnPrev->object().SetActive(!IsFirstGroup(curGID));
    btnNext->object().SetActive(!IsLastGroup(curGID));
}

void InvenGroupListBase::ForEachItem(void (InvenGroupListItemBase::*show)()) {
    for (const Ref<ScrollViewItemBase>& item : itemList) {
        // Items without a record are skipped, because the methods passed in here read it without a
        // test.
        if (item->data) std::invoke(show, *item.As<InvenGroupListItemBase>());
    }
}
