/*
 * Slides three buttons in and lets each of them change the scene to a different part of the lobby.
 * InitPanel holds the buttons at their start, and Init later sets them moving.
 */
#include "panels/modes/world/notices/PanelUpdateSoon.h"

#include "scenes/SceneChanger.h"
#include "ui/PopupControl.h"

void PanelUpdateSoon::Init() {
    StartTweenDelay({this, &PanelUpdateSoon::BringButtonsIn});
}

void PanelUpdateSoon::OnClick_Home() {
    SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
}

void PanelUpdateSoon::OnClick_Crazy() {
    SceneChanger::ChangeIntoLobby(LobbySceneType::Crazy);
}

void PanelUpdateSoon::OnClick_Race() {
    SceneChanger::ChangeIntoLobby(LobbySceneType::Race);
}

void PanelUpdateSoon::InitPanel() {
    autoStartTween = false;
    AddClick(btnHome, &PanelUpdateSoon::OnClick_Home);
    AddClick(btnCrazy, &PanelUpdateSoon::OnClick_Crazy);
    AddClick(btnRace, &PanelUpdateSoon::OnClick_Race);
    // Keeps the buttons at the start of their slide until BringButtonsIn plays it.
    for (const Ref<engine::TweenPosition>& tween : buttonTweens) tween->StopAt(0);
    BasePanel::InitPanel();
}

void PanelUpdateSoon::BringButtonsIn() {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // Only the first tween lifts the block, so the list must not be empty. The callback is set
    // before any tween plays.
    buttonTweens.front()->onFinished.Set([] { PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal); });
    for (const Ref<engine::TweenPosition>& tween : buttonTweens) tween->PlayForward();
}
