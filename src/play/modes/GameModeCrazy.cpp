#include "play/modes/GameModeCrazy.h"

#include "model/G.h"
#include "model/events/Payloads.h"
#include "model/records/DCrazyLobby.h"
#include "panels/modes/result/crazy/PanelGameClearCrazy.h"
#include "panels/modes/result/crazy/PanelGameFailCrazy.h"
#include "play/Game.h"
#include "play/car/params/ParamControl.h"
#include "play/stage/LapManager.h"
#include "server/requests/RequestCrazyResult.h"
#include "ui/InGamePanelControl.h"
#include "ui/PopupControl.h"
#include "ui/ingame/coach/InGameTutorialControl.h"
#include "ui/ingame/hud/PanelGameUiBase.h"

void GameModeCrazy::OnCreated() {
    sceneType = TYPE_SCENE::GameCrazy;
    InitOnAwake(TYPE_GAME_MODE::crazy);
}

void GameModeCrazy::InitScene() {
    GameModeScored::InitScene();
    G.ED->AddEventListener(PlimboEventType::REVIVE, this, &GameModeCrazy::OnEvent_Revive);
    InitGameScene();
    TrackStart("KEY_2", fmt::format("CRA_{}_{}", G.LOBBY_CRA->id, G.LOBBY_CRA->stageToClear));
    InGameTutorialControl::instance().ResetId();
}

void GameModeCrazy::InitControls() {
    GameModeScored::InitControls();
    OpenHud(TYPE_POPUP::gameUiCrazy);
    ctlBaseUI->LazyInit(ctlCarParam().energy->remains, ctlCarParam().setting->energyMax);
    InitCarControls();
    Preload({this, [this] { OpenLoadingCard(TYPE_POPUP::gameLoadingCrazy); }});
}

void GameModeCrazy::OnClear() {
    Game.SetReady(false);
    EndInClear(mgrLap->time());
    RequestCrazyClear::RequestInfo();
    StartRoutine(StartClearGFX());
}

Routine GameModeCrazy::StartClearGFX() {
    co_await ShowClearAtEndDoor();
    do {
        co_await engine::EndOfFrame();
    } while (!RequestCrazyClear::response);
    const auto panel = InGamePanelControl::OpenPanel(TYPE_POPUP::gameClearCrazy).As<PanelGameClearCrazy>();
    if (panel) panel->Init(*RequestCrazyClear::response);
}

void GameModeCrazy::ReportFailure() {
    DCrazyLobby::IsCrazyFailed = true;
    DCrazyLobby::FailedCrazyID = G.LOBBY_CRA->stage->id;
    CrazyFailInfoRequest::Request({this, &GameModeCrazy::OnSuccess_CrazyFailInfoRequest});
}

void GameModeCrazy::OnSuccess_CrazyFailInfoRequest(const Dict& reply) {
    PopupControl::ToggleMiniLoadingPopup(false);
    const auto panel = InGamePanelControl::OpenPanel(TYPE_POPUP::gameFailCrazy).As<PanelGameFailCrazy>();
    if (panel) panel->Init(reply);
}

bool GameModeCrazy::IsResultPanel(TYPE_POPUP type) const {
    return type == TYPE_POPUP::gameClearCrazy || type == TYPE_POPUP::gameFailCrazy;
}
