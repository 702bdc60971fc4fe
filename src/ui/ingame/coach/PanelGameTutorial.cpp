/*
 * Moves a tutorial through its screens. curScreen_ picks the one shown; a step raises it at once,
 * or after a delay under the block screen, and going past the last screen closes the panel. The
 * closing methods go through Clear first, so the event, the end of the pause and the callback come
 * before the panel is destroyed.
 */
#include "ui/ingame/coach/PanelGameTutorial.h"

#include "engine/object/Scene.h"
#include "lobby/parts/LobbySceneChanger.h"
#include "model/G.h"
#include "play/Game.h"
#include "ui/PopupControl.h"
#include "ui/widgets/WidgetUtil.h"

namespace {

void TurnLobbyTo(LobbySceneType part) {
    for (const auto& changer : engine::Scene::FindComponents<LobbySceneChanger>()) {
        changer->RotateToScene(part, false);
        changer->ChangeScene(part);
    }
}

}  // namespace

void PanelGameTutorial::Clear() {
    G.DispatchEvent(EventCreator::CloseTutorialPopup());
    Game.SetPaused(false);
    // Emptied as it is taken, so a second Clear, as on a panel still closing with its tween, does
    // not run the callback again.
    std::exchange(onEnd_, {})();
}

void PanelGameTutorial::ClearAndDestroy() {
    Clear();
    DestroyWithoutTween();
}

void PanelGameTutorial::ClearAndDestroyWithTween() {
    Clear();
    DestroyWithTween();
}

void PanelGameTutorial::CloseAllTutorials() {
    for (const auto& each : engine::Scene::FindComponents<PanelGameTutorial>()) each->ClearAndDestroyWithTween();
}

void PanelGameTutorial::ShowNextScreenOrClose() {
    ++curScreen_;
    ShowScreen();
    // With three screens, the step from index 2 makes it 3, which no screen has, and the panel
    // closes.
    if (curScreen_ >= screenList.size()) ClearAndDestroy();
}

void PanelGameTutorial::StartNextScreenOrClose(float delay) {
    // Drops a delay that is still running, so two quick calls move on by one screen and the block
    // popup is not opened twice.
    StopNextScreenOrClose();
    if (IsLastStep()) return ShowNextScreenOrClose();
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::tutorial);
    isDelaying_ = true;
    stepDelay_ = engine::Routines::After(engine::Seconds(delay), {this, &PanelGameTutorial::EndStepDelay});
}

void PanelGameTutorial::StopNextScreenOrClose() {
    stepDelay_.Stop();
    // The flag tells whether this panel opened the block popup, so a stop without a delay leaves
    // it alone.
    if (std::exchange(isDelaying_, false)) PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::tutorial);
}

void PanelGameTutorial::InitPanel() {
    BasePanel::InitPanel();
    if (blockInput == 1 || blockInput == 2) Game.SetPaused(false);
    if (blockInput == 2) CloseAllTutorials();
}

void PanelGameTutorial::Send(EventBase& event) {
    G.DispatchEvent(event);
}

void PanelGameTutorial::S_Tuto02_GoHome() {
    TurnLobbyTo(LobbySceneType::Home);
    StartNextScreenOrClose(StepDelay);
}

void PanelGameTutorial::S_Tuto03_GoRace() {
    TurnLobbyTo(LobbySceneType::Race);
    ShowNextScreenOrClose();
}

void PanelGameTutorial::S_Tuto04_GoCrazy() {
    TurnLobbyTo(LobbySceneType::Crazy);
    ShowNextScreenOrClose();
}

void PanelGameTutorial::S_Tuto03_OpenRace() {
    // Found by its object's name. If there is no such button, the tutorial still goes on.
    if (const Ref<Object> button = engine::Scene::Find("P_a00_Btn_Pvp5")) button->Send("OnClick");
    StartNextScreenOrClose(StepDelay);
}

void PanelGameTutorial::S_Tuto04_OpenCrazy() {
    G.DispatchEvent(EventCreator::ClickCharacterOnCrazyMap());
    StartNextScreenOrClose(StepDelay);
}

void PanelGameTutorial::S_Flow04_ClickLobbyRightBtn() {
    TurnLobbyTo(LobbySceneType::Stage);
    StartNextScreenOrClose(0.2f);
}

void PanelGameTutorial::ShowScreen() {
    WidgetUtil::ToggleItems(screenList, static_cast<int>(curScreen_), true);
}

void PanelGameTutorial::EndStepDelay() {
    isDelaying_ = false;
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::tutorial);
    ShowNextScreenOrClose();
}
