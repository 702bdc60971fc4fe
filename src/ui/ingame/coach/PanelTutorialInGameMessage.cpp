/*
 * Shows one note and takes it away again by itself. Init stores the seconds that the wait reads,
 * so it has to run before the routine starts, or the wait lasts zero seconds.
 */
#include "ui/ingame/coach/PanelTutorialInGameMessage.h"

#include "core/text/Localization2.h"
#include "engine/object/Scene.h"
#include "ui/PopupControl.h"
#include "ui/ingame/hud/PanelGameUiBase.h"

void PanelTutorialInGameMessage::Init(const TutorialNote& sign) {
    waitTime_ = sign.waitTime;
    const GameTutorialTextInfo* text = ShowTutorialEntry(*widText, labels, sign.textPos);
    if (text) text->lblText->SetText(Localization2::Get(sign.message));
}

void PanelTutorialInGameMessage::Close() {
    if (const auto hud = engine::Scene::FindComponent<PanelGameUiBase>()) hud->OnClickPause();
}

void PanelTutorialInGameMessage::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
    // Lifted after the base's setup, so that a block put up there does not stay over the driving.
    // WaitForMsg does the same once the closing has begun.
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::panel);
    StartTweenDelay([this] { StartRoutine(WaitForMsg()); });
}

Routine PanelTutorialInGameMessage::WaitForMsg() {
    co_await engine::Seconds(waitTime_);
    DestroyWithTween();
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::panel);
}
