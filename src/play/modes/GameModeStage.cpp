#include "play/modes/GameModeStage.h"

#include "play/Game.h"
#include "play/car/params/ParamControl.h"
#include "play/stage/LapManager.h"
#include "ui/ingame/hud/PanelGameUiBase.h"

void GameModeStage::OnCreated() {
    sceneType = TYPE_SCENE::GameAdventure;
    InitOnAwake(TYPE_GAME_MODE::adventure);
}

void GameModeStage::InitControls() {
    GameModeAdventure::InitControls();
    OpenHud(TYPE_POPUP::gameUiStage);
    ctlBaseUI->LazyInit(ctlCarParam().energy->remains, ctlCarParam().setting->energyMax);
    InitCarControls();
    Preload({this, [this] { OpenLoadingCard(TYPE_POPUP::gameLoadingStage); }});
}

void GameModeStage::UpdateGame() {
    TrackTime(engine::RoundToInt(mgrLap->time()));
}

void GameModeStage::OnEvent_GameEnd(const EGameEvent&) {
    Finish(static_cast<int>(mgrLap->time()));
}

void GameModeStage::OnClear() {
    Game.SetReady(false);
    ReportClear(mgrLap->time());
    StartRoutine(StartClearGFX());
}

Routine GameModeStage::StartClearGFX() {
    co_await ShowClearAtEndDoor();
    co_await OpenClearPanel();
}
