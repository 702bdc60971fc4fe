#include "play/modes/GameModeRace.h"

#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "panels/modes/result/race/PanelGameResultRace.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/looks/CarBodyAnimation.h"
#include "play/car/params/ParamControl.h"
#include "play/controls/BtnSkill.h"
#include "play/ghosts/GhostManager.h"
#include "play/ghosts/GhostRecorder.h"
#include "play/stage/LapManager.h"
#include "scenes/FuncUtil.h"
#include "scenes/SceneChanger.h"
#include "server/requests/RequestRaceClear.h"
#include "track/items/abilities/AbilityBase.h"
#include "track/items/abilities/AbilityManager.h"
#include "ui/InGamePanelControl.h"
#include "ui/PopupControl.h"
#include "ui/ingame/coach/InGameTutorialControl.h"
#include "ui/ingame/hud/PanelGameUiRace.h"

namespace {

bool IsLeagueRace() {
    return G.LOBBY_RAC->stage->type == TYPE_PVP::vs5;
}

int LastPlaceThatWins() {
    return IsLeagueRace() ? 3 : 1;
}

}  // namespace

void GameModeRace::OnCreated() {
    sceneType = TYPE_SCENE::GameRace;
    InitOnAwake(TYPE_GAME_MODE::race);
}

void GameModeRace::InitScene() {
    GameModeScored::InitScene();
    InitGameScene();

    const DRaceStage& race = *G.LOBBY_RAC->stage;
    IsLeagueRace() ? TrackStart("KEY_3", fmt::format("RAC5_{}_{}", race.leagueId, race.id))
                   : TrackBoosters(fmt::format("RAC2_{}_{}", engine::EnumName(race.type), race.id));
    InGameTutorialControl::instance().ResetId();
}

std::vector<std::string> GameModeRace::GetUnitBundles() const {
    std::vector<std::string> bundles = GameModeScored::GetUnitBundles();
    for (const std::string& bundle : GhostManager::GetUnitBundles()) {
        if (std::ranges::count(bundles, bundle) == 0) bundles.push_back(bundle);
    }
    return bundles;
}

// Getting ready

void GameModeRace::InitControls() {
    GameModeScored::InitControls();
    mgrGhost = object().Add<GhostManager>();
    mgrGhost->Init(this);
    OpenHud(TYPE_POPUP::gameUiRace);
    btnSkill().Init(this, ctlCar->mgrAbility->activeAbility());
    mgrGhost->CreateRoadPathManager(roadPath);
    Preload({this, &GameModeRace::InitControls_OpenLoading});
}

void GameModeRace::InitHud() {
    const Ref<PanelGameUiRace> hud = ctlBaseUI.As<PanelGameUiRace>();
    hud->Init(this, mgrGhost->userCars);
    hud->LazyInit(ctlCarParam().energy->remains, ctlCarParam().setting->energyMax);
}

void GameModeRace::InitControls_OpenLoading() {
    OpenStartingGrid(IsLeagueRace() ? TYPE_POPUP::gameLoadingRace5 : TYPE_POPUP::gameLoadingRace2);
}

bool GameModeRace::StartGame() {
    if (isStarted) return true;
    if (!mgrGhost->isLoaded() || !StartCarAndTrack()) return false;
    mgrGhost->StartRace(roadPath, Game.gameMode);
    return true;
}

// The end

void GameModeRace::OnClear() {
    Game.SetReady(false);
    EndInClear(mgrLap->time());
    EndRace();
}

void GameModeRace::ReportFailure() {
    EndRace();
}

void GameModeRace::FillResult(float seconds) {
    const CheckedPtr<GhostRecorder>& recorder = ctlCar->ghostRec;
    if (isClear && recorder && recorder->isAvailable) Game.result->ghost = recorder->GetGhostData();
    GameModeScored::FillResult(seconds);
    // Against few ghosts the last place could be one that wins.
    const int before = isClear ? mgrGhost->finished() : std::max(G.LOBBY_RAC->stage->ghostMax, LastPlaceThatWins());
    Game.result->rank = before + 1;
}

void GameModeRace::EndRace() {
    const bool cheers = isClear && Game.result->rank < 4;  // the second of a duel, too: it has arrived
    ctlCar->bodyAnim->ForcePlay(cheers ? TYPE_CAR_BODY_EXTRA_ANIM::Clear : TYPE_CAR_BODY_EXTRA_ANIM::Cry, false);
    ctlBaseUI->UpdateStatus();  // the list of places has to end as the result does
    FuncUtil::CallIfConnectedInternet({this, &GameModeRace::SendResult}, true);
}

void GameModeRace::SendResult() {
    const auto request = IsLeagueRace() ? RequestRace5Clear::Request : RequestRace2Clear::Request;
    request({this, &GameModeRace::OpenResult}, {this, &GameModeRace::OnError_RequestClearInfo});
}

void GameModeRace::OpenResult(const Dict& reply) {
    using enum TYPE_POPUP;
    PopupControl::ToggleMiniLoadingPopup(false);
    const bool hasWon = Game.result->rank <= LastPlaceThatWins();
    if (IsLeagueRace()) {
        const auto panel =
            InGamePanelControl::OpenPanel(hasWon ? gameClearRace5 : gameFailRace5).As<PanelGameResultRace5>();
        if (panel) panel->Init(reply, isClear);
    } else {
        const auto panel =
            InGamePanelControl::OpenPanel(hasWon ? gameClearRace2 : gameFailRace2).As<PanelGameResultRace2>();
        if (panel) panel->Init(reply, isClear);
    }
}

void GameModeRace::OnError_RequestClearInfo(TYPE_ERROR_MSG) {
    PopupControl::ToggleMiniLoadingPopup(false);
    SceneChanger::ChangeIntoLobby(LobbySceneType::Race);
}

bool GameModeRace::IsResultPanel(TYPE_POPUP type) const {
    using enum TYPE_POPUP;
    return type == gameClearRace5 || type == gameFailRace5 || type == gameClearRace2 || type == gameFailRace2;
}

void GameModeRace::DestroyPlay() {
    GameModeScored::DestroyPlay();
    mgrGhost->DestroyAllGhost();
}
