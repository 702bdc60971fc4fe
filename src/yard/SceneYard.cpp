/*
 * Starts the yard as a game scene and, if a loading screen is still open, holds the menu and the
 * game back until it is closed.
 */
#include "yard/SceneYard.h"

#include "model/G.h"
#include "play/Game.h"
#include "ui/PopupControl.h"

void SceneYard::OnCreated() {
    G.Init();
    sceneType = TYPE_SCENE::GameAdventure;  // which ends the title's music
    InitScene();
    if (PopupControl::IsSceneLoadingOpened()) StartRoutine(ShowTip());
}

Routine SceneYard::ShowTip() {
    Game.SetReady(false);
    menu_->SetEnabled(false);
    co_await engine::Seconds(tipSeconds_);
    PopupControl::CloseLoadingPopup();
    menu_->SetEnabled(true);
    Game.SetReady(true);
}
