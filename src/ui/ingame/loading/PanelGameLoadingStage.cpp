/*
 * Fills the stage's heading, mission and stars from the lobby's selected stage, then starts the
 * panel's delayed opening tween.
 */
#include "ui/ingame/loading/PanelGameLoadingStage.h"

#include "model/G.h"
#include "model/records/DAdventureLobby.h"

void PanelGameLoadingStage::InitPanel() {
    autoStartTween = false;
    missionView->Init();
    ctlMission->Init();
    BasePanel::InitPanel();
    stageStar->TurnOff();
    stageStar->TurnOn(G.LOBBY_ADV->stage->star);
    StartTweenDelay();
}
