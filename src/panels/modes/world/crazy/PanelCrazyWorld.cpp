/*
 * Opens the page with the player's star total and fills the list from the callback given to Open.
 * A chosen chapter and the closing of the page both leave as events.
 */
#include "panels/modes/world/crazy/PanelCrazyWorld.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DUserMe.h"
#include "panels/modes/world/crazy/CrazyWorldList.h"
#include "ui/PopupControl.h"

void PanelCrazyWorld::Init() {
    Init(G.LOBBY_CRA->id, {});
}

void PanelCrazyWorld::Init(int focusChapterID, Action onOpen) {
    lblAmtStar->SetText(std::to_string(G.ME->totalStar));
    // The arguments are captured by value, so the callback doesn't depend on this call's locals.
    Open(PlimboEventType::CREATE_CRAZY_MAP, [this, focusChapterID, onOpen] {
        crazyWorldList->Init(this, focusChapterID);
        onOpen();
    });
}

void PanelCrazyWorld::GoToChapter(int chapterID) {
    PopupControl::ToggleMiniLoadingPopup(true);
    G.DispatchEvent(EventCreator::ClickCrazyChapter(chapterID));
}

void PanelCrazyWorld::Close() {
    DestroyWithTween();
    G.DispatchEvent(EventCreator::ClosePanelCrazyWorld(G.LOBBY_CRA->id));
}
