#include "play/modes/GameModeRaceReplay.h"

#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "play/Game.h"
#include "play/ghosts/GhostManager.h"
#include "play/stage/LapManager.h"
#include "scenes/SceneChanger.h"
#include "scenes/looks/LightControl.h"
#include "track/build/TrackManager.h"
#include "ui/PopupControl.h"
#include "ui/ingame/hud/PanelGameUiRaceReplay.h"

void GameModeRaceReplay::OnCreated() {
    sceneType = TYPE_SCENE::GameRace;
    InitOnAwake(TYPE_GAME_MODE::raceReplay);
}

void GameModeRaceReplay::InitScene() {
    using enum PlimboEventType;
    GameModeBase::InitScene();
    G.ED->AddEventListener(GAME_OVER, this, &GameModeRaceReplay::OnEvent_GameOver);
    G.ED->AddEventListener(END_OPENING_WHOLE_POPUP, this, &GameModeRaceReplay::OnEndOpeningWholePopup);
    G.ED->AddEventListener(START_CLOSING_WHOLE_POPUP, this, &GameModeRaceReplay::OnStartClosingWholePopup);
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
    OpenLoadingPanel(TYPE_POPUP::gameLoadingRaceReplay);
    SetStageLoadCompleted();
}

void GameModeRaceReplay::OnEndOpeningWholePopup(const EUIEvent& e) {
    if (e.popupType == TYPE_POPUP::gameLoadingRaceReplay) PopupControl::CloseLoadingPopup();
}

void GameModeRaceReplay::OnStartClosingWholePopup(const EUIEvent& e) {
    if (e.popupType == TYPE_POPUP::gameLoadingRaceReplay) mgrGhost->ShowAllGhost();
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
