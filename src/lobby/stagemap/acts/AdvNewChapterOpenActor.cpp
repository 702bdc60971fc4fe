/*
 * Runs the opening as a chain in which each step is set off by the end of the one before. Play
 * prepares the map and opens the list of chapters hidden; the list's event shows it and starts the
 * unlocking, whose end closes it; the closing sends the pumpkin off, and the pumpkin's event
 * brings back the car, whose landing leads to End. The block on the input is held in blockScreen_
 * from the first step to the last.
 */
#include "lobby/stagemap/acts/AdvNewChapterOpenActor.h"

#include "lobby/stagemap/actors/ReactionObjOnStageMapMgr.h"
#include "lobby/stagemap/map/StageMapHolderManager.h"
#include "model/G.h"
#include "model/events/Payloads.h"
#include "panels/modes/world/list/PanelStageWorld.h"
#include "ui/BlockScreen.h"

void AdvNewChapterOpenActor::Play(Ref<ReactionObjOnStageMapMgr> reactionObj, Action onEnd) {
    blockScreen_ = PopupControl::HoldBlockPopup();
    reactionObj_ = reactionObj;
    onEnd_ = std::move(onEnd);
    // Both listeners stand before the page is opened, so that its event cannot come too early to
    // be heard.
    G.ED->AddEventListener(PlimboEventType::COMPLETE_STAGE_WORLD_INIT, this,
                           &AdvNewChapterOpenActor::OnCompleteStageWorldInit);
    G.ED->AddEventListener(PlimboEventType::HIDE_PUMPKIN_AFTER_SEND_PLIMBO_STONE, this,
                           &AdvNewChapterOpenActor::OnHidePumpkinAfterSendPlimboStone);

    reactionObj_->HideCharacter();
    reactionObj_->CreatePumpkin();
    // Stays off until the pumpkin has gone.
    StageMapHolderManager::SetEffectsActive(false);
    OpenStageWorld();
}

void AdvNewChapterOpenActor::OpenStageWorld() {
    panelStageWorld_ = PopupControl::OpenPopup<PanelStageWorld>(TYPE_POPUP::stageWorld);
    // The pumpkin waits until the page has gone, or nobody would see it drop.
    panelStageWorld_->OnClosePanel = {&*reactionObj_, &ReactionObjOnStageMapMgr::PlayPlimboStoneSendAct};
    panelStageWorld_->InitWithHide();
    panelStageWorld_->HideCloseButton();
}

void AdvNewChapterOpenActor::OnCompleteStageWorldInit(const EUIEvent&) {
    PopupControl::CloseLoadingPopup();
    panelStageWorld_->object().SetActive(true);
    // Closing the page is what starts the pumpkin, through OnClosePanel.
    panelStageWorld_->PlayFocusedChapterUnlockAct({&*panelStageWorld_, &PanelStageWorld::Close});
}

void AdvNewChapterOpenActor::OnHidePumpkinAfterSendPlimboStone(const EUIEvent&) {
    StageMapHolderManager::SetEffectsActive(true);
    reactionObj_->ShowCharacter();
    reactionObj_->FallCharacter({this, &AdvNewChapterOpenActor::End});
}

void AdvNewChapterOpenActor::End() {
    // The input is free again by the time onEnd_ runs, so whatever that starts can block it anew.
    blockScreen_.reset();
    onEnd_();
}
