#include "panels/collection/inven/PanelInvenBase.h"

#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "server/GSApi.h"
#include "ui/PopupControl.h"

#include <algorithm>

Ref<PanelInvenBase> PanelInvenBase::Open(const UnitKind& kind, int gid, int focusPid, bool tutorialCheck) {
    const auto panel = PopupControl::OpenPopup<PanelInvenBase>(kind.popup);
    if (panel) panel->Init(gid, focusPid, tutorialCheck);
    return panel;
}

Ref<PanelInvenBase> PanelInvenBase::Open(const UnitKind& kind) {
    return Open(kind, kind.inUse().group, kind.inUse().pid, true);
}

void PanelInvenBase::Init(int gid, int focusPid, bool tutorialCheck) {
    // The panel that gives way to this one lifts the panels' block, and a lesson needs this one to be still there.
    if (tutorialCheck) PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    checksTutorial_ = tutorialCheck;
    oldCharacterPid = GetCurCharacterPID();
    invenGroupList->Init(gid);
    groupDetailList->Init(this, gid, focusPid);
    invenDetailInfo->Init(this);
    if (collectionlevelGuage) collectionlevelGuage->Init(this);
    StartTweenDelay();
}

void PanelInvenBase::Close() {
    ReportChoice();
    DestroyWithoutTween();
}

void PanelInvenBase::OnClick_Tab() {
    invenDetailInfo->RemoveAllListeners();
    object().SetActive(false);
    Close();
    Open(kind().other);
}

const PanelInvenBase::DataList& PanelInvenBase::GetInvenDataList(int gid) {
    if (std::exchange(curGid, gid) == gid) return invenDataList;
    invenDataList.clear();
    for (const UnitKind::Unit& unit : kind().members(gid)) {
        const DataBase member{kind(), unit, kind().owns(unit->pid), kind().isNew(unit->pid)};
        invenDataList.push_back(MakeChecked<DataBase>(member));
    }
    SetCollectionLevelData();
    return invenDataList;
}

CheckedPtr<PanelInvenBase::DataBase> PanelInvenBase::GetInvenData(int pid) const {
    const auto found = std::ranges::find(invenDataList, pid, &DataBase::GetPID);
    return found == invenDataList.end() ? nullptr : *found;
}

CheckedPtr<PanelInvenBase::DataBase> PanelInvenBase::GetRewardInvenData() const {
    const auto found = std::ranges::find_if(invenDataList, &DataBase::IsReward);
    return found == invenDataList.end() ? nullptr : *found;
}

PanelInvenBase::RewardState PanelInvenBase::GetRewardState() const {
    if (GetRewardInvenData()->has) return RewardState::Complete;
    return GetCollectionLevel() >= GetCollectionCondition() ? RewardState::Possible : RewardState::Impossible;
}

void PanelInvenBase::InitPanel() {
    using enum PlimboEventType;
    autoStartTween = false;
    AddClick(btnClose, &PanelInvenBase::Close);
    AddClick(btnTab, &PanelInvenBase::OnClick_Tab);
    Listen(CLICK_GROUP_BTN, &PanelInvenBase::OnClickGroupBtn);
    Listen(FOCUS_GROUP_DETAIL_LIST_ITEM, &PanelInvenBase::OnFocusGroupDetailListItem);
    Listen(CLICK_COLLECTION_REWARD_BTN, &PanelInvenBase::OnClickCollectionRewardBtn);
    Listen(CLICK_INVEN_CLOSE_BY_TUTORIAL, &PanelInvenBase::OnCloseByTutorial);
    BasePanel::InitPanel();
}

void PanelInvenBase::LazyStart() {
    BasePanel::LazyStart();
    if (EndWaitForTutorial()) CheckTutorial();
}

void PanelInvenBase::LazyDestroy() {
    EndWaitForTutorial();
    BasePanel::LazyDestroy();
}

bool PanelInvenBase::EndWaitForTutorial() {
    if (checksTutorial_) PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    return std::exchange(checksTutorial_, false);
}

// Opened on a unit that has just been drawn, the coach shows how to choose it; else what collecting is for.
void PanelInvenBase::CheckTutorial() const {
    const int owned = kind().ownedCount();
    if (groupDetailList->focusPID != GetCurCharacterPID()) {
        if (owned == 2) TG::OpenFlowTutorial(kind().choosingGuide);
    } else if (owned > 1) {
        TG::OpenFlowTutorial(kind().collectionGuide);
    }
}

void PanelInvenBase::SetCollectionLevelData() {
    const auto level = std::ranges::count_if(invenDataList, &DataBase::has);
    for (const auto& member : invenDataList) {
        member->collectionLevel = level;
        member->collectionMaxLevel = std::ssize(invenDataList);
    }
}

void PanelInvenBase::ReportChoice() {
    const int chosen = GetCurCharacterPID();
    if (std::exchange(oldCharacterPid, chosen) != chosen) G.DispatchEvent(EventCreator::ChangedCPE(kind().cpeType));
}

void PanelInvenBase::OnClickGroupBtn(const EUIEvent& click) {
    groupDetailList->SetWithFirstItemFocus(click.id);
    if (collectionlevelGuage) collectionlevelGuage->Set();
}

void PanelInvenBase::OnFocusGroupDetailListItem(const EUIEvent& focus) {
    // After the tab this panel lingers, switched off, and the id is one of the other kind.
    if (!object().activeSelf()) return;
    const CheckedPtr<DataBase> member = GetInvenData(focus.id);
    if (!member || !std::exchange(member->isNew, false)) return;
    kind().removeNew(member->GetPID());
    groupDetailList->UpdateNewMark();
    invenGroupList->GetData(curGid)->hasNew = false;
    invenGroupList->UpdateNewMark();
}

void PanelInvenBase::OnClickCollectionRewardBtn(const EUIEvent&) {
    if (std::exchange(isClaiming_, true)) return;
    ReportChoice();  // the reply brings the whole account, which would undo a choice that the server has not heard of

    const auto onClaimed = [this](const Dict&) {
        PopupControl::ToggleMiniLoadingPopup(false);
        ShowReward();
    };
    const auto onRefused = [this](TYPE_ERROR_MSG) {
        PopupControl::ToggleMiniLoadingPopup(false);
        Close();
    };
    DRequestParam rp;
    rp.Add("cpe", kind().cpeType);
    rp.Add("gid", curGid);
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().ClaimCollectionRewards(rp, {this, onClaimed}, {this, onRefused});
}

void PanelInvenBase::ShowReward() {
    const auto panel = PopupControl::OpenPopup<PanelInvenReward>(TYPE_POPUP::invenReward);
    if (!panel) return CompleteReward();
    panel->Init(DReward(kind().rewardType, GetRewardInvenData()->GetPID(), 1));
    panel->OnClosePanel = {this, &PanelInvenBase::CompleteReward};
}

void PanelInvenBase::CompleteReward() {
    isClaiming_ = false;
    const CheckedPtr<DataBase> prize = GetRewardInvenData();
    prize->has = true;
    SetCollectionLevelData();
    invenGroupList->GetData(curGid)->level = prize->collectionLevel;
    invenGroupList->UpdateAmount();
    groupDetailList->SetWithRewardItemFocus(curGid);
    if (collectionlevelGuage) collectionlevelGuage->Set();
    G.DispatchEvent(EventCreator::CompleteInvenReward(prize->GetPID()));
}
