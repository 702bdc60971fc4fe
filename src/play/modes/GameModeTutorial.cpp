/*
 * Takes a practice run from the server's start reply to the title screen. The reply fills the
 * stage and `Game` before the scene is built, and the scene then gets its score, car, road and
 * HUD. The finish, a death and the pause panel's buttons all lead to `OnClear`, which ends the run
 * and loads the title after the cheer.
 */
#include "play/modes/GameModeTutorial.h"

#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/Payloads.h"
#include "model/records/DAdventureStage.h"
#include "model/records/DUnit.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/controls/BtnSkill.h"
#include "play/score/MissionManager.h"
#include "play/score/ScoreManager.h"
#include "scenes/SceneChanger.h"
#include "server/GSApi.h"
#include "track/items/abilities/AbilityBase.h"
#include "track/items/abilities/AbilityManager.h"
#include "ui/PopupControl.h"
#include "ui/ingame/hud/PanelGameUiBase.h"
#include "ui/ingame/loading/PanelGameLoadingBase.h"

void GameModeTutorial::OnCreated() {
    sceneType = TYPE_SCENE::GameAdventure;
    InitOnAwake(TYPE_GAME_MODE::tutorial);
}

void GameModeTutorial::InitScene() {
    GameModeBase::InitScene();
    G.ED->AddEventListener(PlimboEventType::GAME_OVER, this, &GameModeTutorial::OnEvent_GameOver);
    G.ED->AddEventListener(PlimboEventType::GAME_END, this, &GameModeTutorial::OnEvent_GameEnd);
    // Whatever the mode's rule says, a car with a heart to spare spends it, and waits to be put back.
    G.ED->AddEventListener(PlimboEventType::BATTERY_REVIVE, this, &GameModeTutorial::OnEvent_BatteryRevive);
    tutorialCar = MakeChecked<DCar>(G.TUTORIAL_CAR_PID, true);
    stage = MakeChecked<DAdventureStage>(Game.tutorialStageId);

    // Both callbacks of the request close this popup, so neither a reply nor an error leaves it on
    // the screen.
    PopupControl::ToggleMiniLoadingPopup(true);
    DRequestParam rp;
    rp.Add("stage", Game.tutorialStageId);
    rp.Add("car", tutorialCar->pid);
    GSApi::impl().StartAdventureMode(true, rp, {this, &GameModeTutorial::InitScene_Complete},
                                     {this, &GameModeTutorial::InitScene_Error});
}

void GameModeTutorial::InitScene_Complete(const Dict& reply) {
    // The record takes the reply first, since `InitData` reads the map and the hearts from it.
    stage->UpdateByJson(reply["stage"].AsDict());
    Game.InitData(stage->map, stage->heart, reply);
    Game.car = tutorialCar;
    PopupControl::ToggleMiniLoadingPopup(false);
    InitGameScene();
}

void GameModeTutorial::InitScene_Error(TYPE_ERROR_MSG) {
    PopupControl::ToggleMiniLoadingPopup(false);
    SceneChanger::ChangeToSplash();
}

void GameModeTutorial::InitControls() {
    GameModeBase::InitControls();
    mgrScore = MakeChecked<ScoreManager>(this);
    mgrScore->Init();
    // It is given no mission here, and with an empty list `isMissionSuccess` is true.
    mgrMission = MakeChecked<MissionManager>();
    CreatePlayerCar(*tutorialCar);
    ctlCar->CreateRoadPathManager(roadPath);
    OpenHud(TYPE_POPUP::gameUiTutorial);
    SetStageLoadCompleted();
    OpenLoadingPanel(TYPE_POPUP::gameLoadingTutorial);
    ctlStageLoading->CloseAfterForSeconds();
    PopupControl::CloseLoadingPopup();
}

bool GameModeTutorial::StartGame() {
    // A repeated call reports success without filling the HUD or the skill button again. False
    // means that the car and track did not start, and nothing below has run.
    if (isStarted) return true;
    if (!StartCarAndTrack()) return false;
    ctlBaseUI->LazyInit(ctlCarParam().energy->remains, ctlCarParam().setting->energyMax);
    btnSkill().Init(this, ctlCar->mgrAbility->activeAbility());
    return true;
}

void GameModeTutorial::OnEvent_GameEnd(const EGameEvent&) {
    ctlCar->OnGameOver(true);
    OnClear();
}

void GameModeTutorial::OnDead() {
    if (isEnded) return;
    GameModeBase::OnDead();
    OnClear();
}

void GameModeTutorial::OnClear() {
    // A late event or click after the end must not start a second cheer and a second change of
    // scene.
    if (isEnded) return;
    Game.SetReady(false);
    // True for a death as well, since `OnDead` comes here too.
    EndRun(true);
    StartRoutine(StartClearGFX());
}

Routine GameModeTutorial::StartClearGFX() {
    co_await ShowClearAtEndDoor();
    SceneChanger::ChangeToTitle();
}
