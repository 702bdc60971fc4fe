/*
 * Fills in the base panel's steps for crazy mode. Both requests carry the id of the lobby's
 * current chapter, and the first reply updates that chapter before the boosters and the tutorial
 * are set up. The second reply goes to StartCrazyFrom.
 */
#include "panels/modes/ready/PanelGameReadyCrazy.h"

#include "flow/tutorial/TG.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DCrazyLobby.h"
#include "play/Game.h"
#include "play/StageStart.h"
#include "server/GSApi.h"

void PanelGameReadyCrazy::InitPanel() {
    PanelGameReadyBase::InitPanel();
    lblStageNum->SetText(G.LOBBY_CRA->name);
    progressState->Init(G.LOBBY_CRA->stageToClear);
}

void PanelGameReadyCrazy::InitGameMode() {
    Game.gameMode = TYPE_GAME_MODE::crazy;
}

void PanelGameReadyCrazy::RequestGameReady(OnReply onReply, OnError onError) {
    DRequestParam rp;
    rp.Add("crazy", G.LOBBY_CRA->id);
    GSApi::impl().PrepareCrazyMode(rp, onReply, onError);
}

void PanelGameReadyCrazy::HandleRequestGameReady(const Dict& reply) {
    PanelGameReadyBase::HandleRequestGameReady(reply);
    G.LOBBY_CRA->UpdateByJson(reply["stage"].AsDict());
    InitBooster();
    TG::OpenFlowTutorial(TG::TUTO_FLOW::guideCrazyReadyStart);
}

void PanelGameReadyCrazy::RequestGameStart(OnReply onReply, OnError onError) {
    DRequestParam rp;
    rp.Add("crazy", G.LOBBY_CRA->id);
    // The order also reports what must be bought, so it is made here, once for a start, and not
    // while the player is still choosing.
    rp.Add("boost", OrderBoosters("CRA"));
    GSApi::impl().StartCrazyMode(rp, onReply, onError);
}

void PanelGameReadyCrazy::StartGame(const Dict& reply) {
    StartCrazyFrom(reply);
}
