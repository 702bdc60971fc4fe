#include "panels/modes/world/list/PanelStageWorld.h"

#include "model/events/EventCreator.h"
#include "panels/modes/world/list/StageWorldList.h"
#include "ui/PopupControl.h"

void PanelStageWorld::HideCloseButton() {
    btnClose->object().SetActive(false);
}

void PanelStageWorld::PlayFocusedChapterUnlockAct(Action onEnd) {
    stageWorldList->PlayUnlockAct(std::move(onEnd));
}

void PanelStageWorld::GoToChapter(int chapterID) {
    PopupControl::ToggleMiniLoadingPopup(true);
    G.DispatchEvent(EventCreator::ClickStageChapter(chapterID));
}

void PanelStageWorld::InitPanel() {
    autoStartTween = false;
    focusTween->SetEnabled(false);
    BasePanel::InitPanel();
}

void PanelStageWorld::Open(bool hidden) {
    StartTweenDelay([this] {
        AddClick(btnClose, &PanelStageWorld::OnClick_Close);
        Listen(PlimboEventType::COMPLETE_STAGE_MAP_CREATION, &PanelStageWorld::OnMapBuilt);
        Listen(PlimboEventType::CHANGE_CHAPTER_FOCUS, &PanelStageWorld::OnChapterPassed);
    });
    DoAfterTweenCompleted([this, hidden] {
        stageWorldList->Init(this);
        if (hidden) object().SetActive(false);
        G.DispatchEvent(EventCreator::CompleteStageWorldInit());
    });
}

void PanelStageWorld::OnMapBuilt(const EUIEvent&) {
    PopupControl::ToggleMiniLoadingPopup(false);
    Close();
}

void PanelStageWorld::OnChapterPassed(const EUIEvent&) {
    focusTween->ResetToBeginning();
    focusTween->PlayForward();
}
