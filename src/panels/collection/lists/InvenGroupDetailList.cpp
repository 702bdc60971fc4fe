/*
 * Lays out a group's members as rows of three cells and keeps one member in focus. The list takes
 * the members from the panel and wraps each in a cell record that it shares with the row, so a
 * change of focus is written to the records and the cells are then told to show it. A tap travels
 * as an event from the cell to the list, which moves the focus; the cell that now shows it sends a
 * second event.
 */
#include "panels/collection/lists/InvenGroupDetailList.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "panels/collection/inven/PanelInvenBase.h"
#include "storage/ResourceAssetProvider.h"
#include "ui/widgets/WidgetUtil.h"

#include <algorithm>

void InvenGroupDetailItemSubBase::SetData(CheckedPtr<DataBase> record) {
    data = std::move(record);
    const InvenData& member = *data->invenData;
    object().name = fmt::format("Unit{}", member.GetPID());
    if (member.IsReward()) object().tag = "InvenTuto1";  // where the coach points

    // A member that is not owned is NoHave whatever else holds. The value also indexes both lists
    // below: owned but not in use is 0, in use 1, not owned 2.
    state = !member.has ? State::NoHave : member.IsPlaying() ? State::Play : State::Normal;
    const int look = static_cast<int>(state);
    WidgetUtil::ToggleItems(stateList, look, true);
    // Grades count from 1 and the list from 0, so grade 3 picks entry 2.
    WidgetUtil::ToggleItems(gradeList, member.GetGrade() - 1, true);
    Zelkin::ResourceAssetProvider::SetTexture(texList.at(look), member.kind.unitPicture(member.GetMID()),
                                              member.kind.pictureFolder);
    SetFocus();
    SetNewMark();
    if (rewardMark) rewardMark->SetActive(member.IsReward() && !member.has);
}

// A cell hidden in a short row can still hold an old record with the focus set. The isShown() test
// keeps it from announcing that member.
void InvenGroupDetailItemSubBase::SetFocus() {
    if (!isShown()) return;
    focusMark->SetActive(data->focus);
    if (data->focus) G.DispatchEvent(EventCreator::FocusGroupDetailListItem(data->invenData->GetPID()));
}

void InvenGroupDetailItemSubBase::SetNewMark() {
    if (isShown()) newMark->SetActive(data->invenData->isNew);
}

void InvenGroupDetailItemSubBase::OnCreated() {
    for (const auto& button : buttonList) button->onClick.Set({this, &InvenGroupDetailItemSubBase::OnClick});
}

void InvenGroupDetailItemSubBase::OnClick() {
    G.DispatchEvent(EventCreator::ClickGroupDetailListItem(data->invenData->GetPID()));
}

void InvenGroupDetailListItem::SetData(Data record) {
    ScrollViewItemBase::SetData(std::move(record));
    const auto& members = dataAs<RowData>().subDataList;
    for (size_t i = 0; i < subList.size(); ++i) {
        // Activation comes before SetData, since SetFocus and SetNewMark do nothing on an inactive
        // cell. A row with one member fills its first cell and hides the rest.
        subList[i]->object().SetActive(i < members.size());
        if (i < members.size()) subList[i]->SetData(members[i]);
    }
}

void InvenGroupDetailListBase::Init(Ref<PanelInvenBase> panel, int gid, int pid) {
    inven = panel;
    onBeforeCreatingItems = {this, &InvenGroupDetailListBase::InitClipAreaScale};
    // MakeRows runs first because it fills the cell list in which GetDataID then looks for the row
    // to show.
    const DataList rows = MakeRows(gid, pid);
    InitWithSortToShowTarget(inven->kind().rowTemplate, rows, GetDataID(pid));
    SetScrollMark();
}

// The group must have a member, as at(0) throws on an empty one. The pid is read before
// ShowFromTop asks the panel for the group again.
void InvenGroupDetailListBase::SetWithFirstItemFocus(int gid) {
    const PanelInvenBase::DataList& members = inven->GetInvenDataList(gid);
    const auto owned = std::ranges::find_if(members, &InvenData::has);
    ShowFromTop(gid, (owned == members.end() ? members.at(0) : *owned)->GetPID());
}

void InvenGroupDetailListBase::SetWithRewardItemFocus(int gid) {
    // Called for its effect: it makes this group the panel's current one, which the search for the
    // prize member depends on.
    inven->GetInvenDataList(gid);
    ShowFromTop(gid, inven->GetRewardInvenData()->GetPID());
    SortToShowPerfectly(GetDataID(focusPID));
}

int InvenGroupDetailListBase::GetDataID(int pid) const {
    const auto& cells = invenItemSubDataList;
    const auto found = std::ranges::find(cells, pid, [](const auto& cell) { return cell->invenData->GetPID(); });
    // The fifth member has index 4, and 4 / 3 puts it in row 1.
    return found == cells.end() ? -1 : (found - cells.begin()) / ITEM_SUB_NUM;
}

void InvenGroupDetailListBase::OnCreated() {
    using enum PlimboEventType;
    if (!G.ED) return;
    G.ED->AddEventListener(CLICK_GROUP_DETAIL_LIST_ITEM, this, &InvenGroupDetailListBase::OnClickMember);
    G.ED->AddEventListener(CHANGE_MY_PLIMBO_ON_UI, this, &InvenGroupDetailListBase::OnChangeUnit);
    G.ED->AddEventListener(CHANGE_MY_PET_ON_UI, this, &InvenGroupDetailListBase::OnChangeUnit);
}

ScrollViewBase::DataList InvenGroupDetailListBase::MakeRows(int gid, int pid) {
    using Row = InvenGroupDetailListItem::RowData;
    using Cell = InvenGroupDetailItemSubBase::DataBase;
    DataList rows;
    invenItemSubDataList.clear();
    for (const CheckedPtr<InvenData>& member : inven->GetInvenDataList(gid)) {
        // A row starts whenever the cells so far divide evenly by three. Seven members open rows
        // at 0, 3 and 6, and the last holds one cell. A row's id is its position, which is what
        // GetDataID computes.
        if (invenItemSubDataList.size() % ITEM_SUB_NUM == 0) rows.push_back(std::make_shared<Row>(std::ssize(rows)));
        invenItemSubDataList.push_back(MakeChecked<Cell>(Cell{member}));
        static_cast<Row&>(*rows.back()).subDataList.push_back(invenItemSubDataList.back());
    }
    SetFocusData(pid);
    return rows;
}

void InvenGroupDetailListBase::ShowFromTop(int gid, int pid) {
    SetDataList(MakeRows(gid, pid), true);
    SetScrollMark();
}

// Changes the records alone; the cells show it after SetFocus or a new SetData. A pid outside the
// group clears the focus everywhere.
void InvenGroupDetailListBase::SetFocusData(int pid) {
    focusPID = pid;
    for (const auto& cell : invenItemSubDataList) cell->focus = cell->invenData->GetPID() == pid;
}

void InvenGroupDetailListBase::InitClipAreaScale() {
    clipAreaPanel->SetHeight(clipAreaScaleRefTarget->height() + clipAreaDeltaScale);
    SetScrollMark();
}

void InvenGroupDetailListBase::SetScrollMark() {
    scrollDownArrow->SetActive(!IsAllItemInClipArea(20));
}

void InvenGroupDetailListBase::ForEachCell(void (InvenGroupDetailItemSubBase::*show)()) {
    for (const Ref<ScrollViewItemBase>& row : itemList) {
        for (const auto& cell : row.As<InvenGroupDetailListItem>()->subList) std::invoke(show, *cell);
    }
}

void InvenGroupDetailListBase::OnClickMember(const EUIEvent& click) {
    // A tap on the focused member stops here, so the detail view is not filled a second time.
    if (click.id == focusPID) return;
    SetFocusData(click.id);
    ForEachCell(&InvenGroupDetailItemSubBase::SetFocus);
}

// Hands the same records over again so that SetData works out anew which member is in use. Before
// the rows exist there is nothing to refresh.
void InvenGroupDetailListBase::OnChangeUnit(const EUIEvent&) {
    if (!itemList.empty()) SetDataList(itemDataList);
}
