#include "play/modes/GameModeRaceReplay.h"

#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "play/Game.h"
#include "play/ghosts/GhostManager.h"
#include "play/stage/LapManager.h"
#include "scenes/SceneChanger.h"
#include "scenes/looks/LightControl.h"
#include "track/build/TrackManager.h"
#include "ui/ingame/hud/PanelGameUiRaceReplay.h"

void GameModeRaceReplay::OnCreated() {
    sceneType = TYPE_SCENE::GameRace;
    InitOnAwake(TYPE_GAME_MODE::raceReplay);
}

void GameModeRaceReplay::InitScene() {
    GameModeBase::InitScene();
    G.ED->AddEventListener(PlimboEventType::GAME_OVER, this, &GameModeRaceReplay::OnEvent_GameOver);
    InitGameScene();
}

std::vector<std::string> GameModeRaceReplay::GetUnitBundles() const {
    return GhostManager::GetUnitBundles();
}

void GameModeRaceReplay::InitControls() {
    GameModeBase::InitControls();
    mgrGhost = object().Add<GhostManager>();
    mgrGhost->Init(this);
    mgrGhost->CreateRoadPathManager(roadPath);
    OpenHud(TYPE_POPUP::gameUiRaceReplay);
    Preload({this, &GameModeRaceReplay::InitControls_OpenLoading});
}

void GameModeRaceReplay::InitHud() {
    ctlBaseUI.As<PanelGameUiRaceReplay>()->Init(this, mgrGhost->userCars);
}

void GameModeRaceReplay::InitControls_OpenLoading() {
    OpenStartingGrid(TYPE_POPUP::gameLoadingRaceReplay);
}

bool GameModeRaceReplay::StartGame() {
    if (isStarted) return true;
    if (!mgrGhost->isLoaded()) return false;
    mgrGhost->StartRace(roadPath, Game.gameMode);
    mgrTrack->StartRace();
    ctlBaseUI.As<PanelGameUiRaceReplay>()->LazyInit();
    return isStarted = true;
}

bool GameModeRaceReplay::CanUpdatingStatus() {
    return !Game.isPaused() && ready() && StartGame();
}

void GameModeRaceReplay::Tick() {
    if (!CanUpdatingStatus()) return;
    mgrLap->IncrTime(Game.deltaTime());
    UpdateStatus();
    if (mgrGhost->finished() == std::ssize(mgrGhost->userCars)) EndReplay();
}

void GameModeRaceReplay::OnEvent_GameOver(const EGameEvent& e) {
    HideAlerts();
    if (e.gameoverType != TYPE_GAMEOVER::exit) return;
    G.ctsParticleType = CTSType::Original;
    SceneChanger::ChangeIntoLobbyAndOpenReady(TYPE_GAME_MODE::raceReplay);
}

void GameModeRaceReplay::EndReplay() {
    Game.SetPaused(true);
    G.openRaceReplay = true;
    LightControl::SetDefaultLight();
    G.ctsParticleType = CTSType::Original;
    SceneChanger::ChangeIntoLobby(LobbySceneType::Race);
}
