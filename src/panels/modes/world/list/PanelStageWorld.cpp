/*
 * Hosts the list of adventure chapters and stands between it and the lobby. The list is filled
 * once the opening tween is done, and a chosen chapter goes out as an event.
 */
#include "panels/modes/world/list/PanelStageWorld.h"

#include "model/G.h"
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
    // Stays up until ChapterPage::OnMapBuilt takes it down.
    PopupControl::ToggleMiniLoadingPopup(true);
    G.DispatchEvent(EventCreator::ClickStageChapter(chapterID));
}

void PanelStageWorld::Open(bool hidden) {
    ChapterPage::Open(PlimboEventType::COMPLETE_STAGE_MAP_CREATION, [this, hidden] {
        stageWorldList->Init(this);
        if (hidden) object().SetActive(false);
        G.DispatchEvent(EventCreator::CompleteStageWorldInit());
    });
}
