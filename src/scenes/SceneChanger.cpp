#include "scenes/SceneChanger.h"

#include "engine/object/Scene.h"
#include "flow/login/GSStatus.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "model/settings/VQSettings.h"
#include "play/Game.h"
#include "ui/PopupControl.h"

namespace SceneChanger {
namespace {

using Path = std::string SceneInfo::*;

void Load(Path scene) {
    EventCreator::Clear();
    engine::Scene::Load(SceneInfo::GetSceneName(VQSettings::config().scenes.*scene));
}

void ChangeTo(Path scene) {
    PopupControl::Clear();
    Load(scene);
}

void ChangeToWithLoading(Path scene) {
    PopupControl::Clear();
    PopupControl::OpenLoadingPopup();
    Load(scene);
}

void OpenNoReadyPopup() {
    G.openReadyPopupRace5 = G.openStageReadyPopup = G.openCrazyReadyPopup = false;
}

}  // namespace

void ChangeToSplash() {
    ChangeTo(&SceneInfo::splash);
}

void ChangeToIntro() {
    ChangeTo(&SceneInfo::introAfterSplash);
}

void ChangeToTitle() {
    GSStatus::impl().ResetServiceStatus(GSStatus::ServiceStatusResetType::Default);
    ChangeTo(&SceneInfo::title);
}

void ChangeToCutscene() {
    ChangeTo(&SceneInfo::introAfterTitle);
}

void ChangeToTutorial() {
    ChangeTo(&SceneInfo::tutorial);
}

void ChangeIntoLobbyFromTitle() {
    G.fromTitle = G.openNoticeAndEvent = true;
    OpenNoReadyPopup();
    ChangeToWithLoading(&SceneInfo::lobby);
}

void ChangeIntoLobby(LobbySceneType lobbyBeginType) {
    G.lobbyBeginType = lobbyBeginType;
    ChangeToWithLoading(&SceneInfo::lobby);
}

void ChangeIntoLobbyAndOpenReady(TYPE_GAME_MODE) {
    G.openNoticeAndEvent = false;
    OpenNoReadyPopup();
    switch (Game.gameMode) {
        case TYPE_GAME_MODE::crazy: G.openCrazyReadyPopup = true; return ChangeIntoLobby(LobbySceneType::Crazy);
        case TYPE_GAME_MODE::race: G.openReadyPopupRace5 = true; return ChangeIntoLobby(LobbySceneType::Race);
        default: G.openStageReadyPopup = true; return ChangeIntoLobby(LobbySceneType::Stage);
    }
}

void ChangeToNextChapter() {
    G.openNoticeAndEvent = G.openStageReadyPopup = false;
    ChangeToWithLoading(&SceneInfo::lobby);
}

void ChangeToGameLoading() {
    ChangeToWithLoading(&SceneInfo::gameLoading);
}

void ChangeToStageGame() {
    const bool isBoss = G.LOBBY_ADV->stage->gameMode == TYPE_GAME_MODE::adventureBoss;
    ChangeTo(isBoss ? &SceneInfo::gameAdventureBoss : &SceneInfo::gameAdventure);
}

void ChangeToCrazyGame() {
    ChangeTo(&SceneInfo::gameCrazy);
}

void ChangeToPvpGame() {
    ChangeTo(&SceneInfo::gameRace);
}

void ChangeToPvpReplayGame() {
    Game.gameMode = TYPE_GAME_MODE::race;
    ChangeTo(&SceneInfo::gameRaceReplay);
}

}  // namespace SceneChanger
