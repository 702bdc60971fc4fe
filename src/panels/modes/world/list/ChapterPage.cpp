/*
 * Opens and closes a page of chapters. Open hooks up the close button and the two events when its
 * delayed tween starts, and the map's completion then closes the page.
 */
#include "panels/modes/world/list/ChapterPage.h"

#include "model/events/Payloads.h"
#include "ui/PopupControl.h"

void ChapterPage::InitPanel() {
    // Open starts the tween itself, through StartTweenDelay.
    autoStartTween = false;
    focusTween->SetEnabled(false);
    BasePanel::InitPanel();
}

void ChapterPage::Open(PlimboEventType mapBuilt, Action onOpen) {
    StartTweenDelay([this, mapBuilt] {
        AddClick(btnClose, &ChapterPage::OnClick_Close);
        Listen(mapBuilt, &ChapterPage::OnMapBuilt);
        Listen(PlimboEventType::CHANGE_CHAPTER_FOCUS, &ChapterPage::OnChapterPassed);
    });
    DoAfterTweenCompleted(std::move(onOpen));
}

void ChapterPage::OnMapBuilt(const EUIEvent&) {
    // Takes down the loading popup that was raised when the chapter was chosen.
    PopupControl::ToggleMiniLoadingPopup(false);
    Close();
}

void ChapterPage::OnChapterPassed(const EUIEvent&) {
    // Rewound first, since a tween that has already reached its end has nothing left to play
    // forward.
    focusTween->ResetToBeginning();
    focusTween->PlayForward();
}
