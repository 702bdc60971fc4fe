/*
 * Starts the lobby's current adventure stage again. A click raises the mini loading popup and
 * sends the request, and both replies lower the popup. Success updates the stage, sets up Game
 * from it and changes the scene, while failure closes the panel.
 */
#include "panels/modes/retry/PanelGameRetry.h"

#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "play/Game.h"
#include "scenes/SceneChanger.h"
#include "server/GSApi.h"
#include "ui/PopupControl.h"

void PanelGameRetry::OnClick_Retry() {
    PopupControl::ToggleMiniLoadingPopup(true);
    DRequestParam rp;
    rp.Add("stage", G.LOBBY_ADV->stage->id);
    rp.Add("retry", 1);
    GSApi::impl().StartAdventureMode(false, rp, {this, &PanelGameRetry::OnStarted},
                                     {this, &PanelGameRetry::OnStartFailed});
}

void PanelGameRetry::InitPanel() {
    if (!btnClose) Log::Error("btnClose is null");
    if (!btnRetry) Log::Error("btnRetry is null");
    AddClick(btnClose, &PanelGameRetry::OnClick_Close);
    AddClick(btnRetry, &PanelGameRetry::OnClick_Retry);
    BasePanel::InitPanel();
}

// Past the loading scene: `G` still holds the map's text.
void PanelGameRetry::OnStarted(const Dict& reply) {
    // A reference, so the update reaches the lobby's own record. It has to come before InitData,
    // which takes the map and the hearts from that record.
    DAdventureStage& stage = *G.LOBBY_ADV->stage;
    stage.UpdateByJson(reply["stage"].AsDict());
    Game.InitData(stage.map, stage.heart, reply);
    PopupControl::ToggleMiniLoadingPopup(false);
    SceneChanger::ChangeToStageGame();
}

void PanelGameRetry::OnStartFailed(TYPE_ERROR_MSG) {
    PopupControl::ToggleMiniLoadingPopup(false);
    Close();
}
