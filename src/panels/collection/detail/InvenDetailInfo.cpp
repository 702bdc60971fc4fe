/*
 * Keeps the close look in step with the inventory panel through events. A focus event swaps in
 * another member and redraws everything, while a claimed reward for the member on view refreshes
 * only what ownership changes. `curData` is the shared state: the buttons and the ownership
 * refresh work on it.
 */
#include "panels/collection/detail/InvenDetailInfo.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "panels/collection/inven/PanelInvenBase.h"
#include "ui/PopupControl.h"
#include "ui/widgets/WidgetUtil.h"

// Adding and removing both walk this one list, so a listener added here is also taken off again.
void InvenDetailInfoBase::ForEachListener(const auto& each) {
    using enum PlimboEventType;
    if (!G.ED) return;
    each(FOCUS_GROUP_DETAIL_LIST_ITEM, &InvenDetailInfoBase::OnUIEvent_FocusGroupDetailListItem);
    each(COMPLETE_INVEN_REWARD, &InvenDetailInfoBase::OnUIEvent_CompleteInvenReward);
    each(CLICK_INVEN_TUTORIAL_BTN_SELECT_PLIMBO, &InvenDetailInfoBase::OnUIEvent_Select);
    each(CLICK_INVEN_TUTORIAL_BTN_SELECT_PET, &InvenDetailInfoBase::OnUIEvent_Select);
}

void InvenDetailInfoBase::RemoveAllListeners() {
    ForEachListener([this](PlimboEventType type, auto handler) { G.ED->RemoveEventListener(type, this, handler); });
}

void InvenDetailInfoBase::OnClick_Select() {
    if (!curData || !curData->has) return;  // the coach presses it without looking
    curData->kind.use(*curData->unit);
    // The unit has just been put to use, so the button gives way to the "in use" mark.
    SetSelectButtonState();
    stage->Play("Cheer");
}

void InvenDetailInfoBase::OnClick_Gatcha() {
    inven->Close();
    PopupControl::OpenPopup(TYPE_POPUP::gatcha);
}

void InvenDetailInfoBase::OnCreated() {
    btnSelect->onClick.Set({this, &InvenDetailInfoBase::OnClick_Select});
    btnGatcha->onClick.Set({this, &InvenDetailInfoBase::OnClick_Gatcha});
    ForEachListener([this](PlimboEventType type, auto handler) { G.ED->AddEventListener(type, this, handler); });
}

void InvenDetailInfoBase::OnUIEvent_FocusGroupDetailListItem(const EUIEvent& focus) {
    const CheckedPtr<InvenData> member = inven ? inven->GetInvenData(focus.id) : nullptr;
    // A second focus on the member already on view is dropped, so its model is not rebuilt and
    // "Enter" does not play again.
    if (!member || Shows(focus.id)) return;
    curData = member;
    modelView->CreateModel(member->GetMID(), !member->has);
    modelView->SetAnimation(idleClip);
    stage->Play("Enter");
    if (lblName) lblName->SetText(member->GetName());
    if (lblDetailInfo) lblDetailInfo->SetText(member->GetDetailInfo());
    // Grades count from 1 and the list from 0, so grade 3 lights item 2.
    WidgetUtil::ToggleItems(gradeList, member->GetGrade() - 1, true);
    SetOwnership();
}

void InvenDetailInfoBase::OnUIEvent_CompleteInvenReward(const EUIEvent& claim) {
    // Also true before the first focus, which keeps `SetOwnership` from running without a member.
    if (!Shows(claim.id)) return;
    modelView->RevertColor();
    stage->Play("Cheer");
    SetOwnership();
}

void InvenDetailInfoBase::SetOwnership() {
    SetSelectButtonState();
    for (const auto& skill : skillDescList) skill->Set(*curData);
    // Comes after the loop, because a skill without text hides its object and only then is there a
    // gap to close.
    skillGrid->Reposition();
    if (collectionLevelMark) collectionLevelMark->Set(inven->GetCollectionLevel(), inven->GetCollectionMaxLevel());
    if (!getDescRoot) return;
    getDescRoot->SetActive(!curData->has);
    lblGetDesc->SetText(curData->GetDescGet());
}

void InvenDetailInfoBase::SetSelectButtonState() {
    // One of three views results: not owned shows the draw button, owned but idle the select
    // button, owned and playing the mark.
    const bool canSelect = curData->has && !curData->IsPlaying();
    btnSelect->object().SetActive(canSelect);
    btnSelectShadow->SetActive(canSelect);
    objSelected->SetActive(curData->has && !canSelect);
    btnGatcha->object().SetActive(!curData->has);
}
