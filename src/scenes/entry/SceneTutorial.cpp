/*
 * Asks the server for the first stage as soon as the scene starts and passes the reply on to
 * StartStageFrom, with nothing for the player to choose. The request ends in one of two callbacks:
 * success prepares the lobby record and starts the stage, an error leads back to the title. Both
 * take down the mini loading popup that StartTutorial put up.
 */
#include "scenes/entry/SceneTutorial.h"

#include "engine/platform/App.h"
#include "flow/cloud/GameData.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "play/Game.h"
#include "play/StageStart.h"
#include "scenes/SceneChanger.h"
#include "server/GSApi.h"
#include "services/ads/AdControl.h"
#include "ui/PopupControl.h"

void SceneTutorial::OnCreated() {
    G.Init();
    sceneType = TYPE_SCENE::Tutorial;
    engine::App::Get().keepsScreenAwake = true;
    CheckAssetBundle();
}

void SceneTutorial::InitScene() {
    BaseScene::InitScene();
    StartTutorial();
}

void SceneTutorial::StartTutorial() {
    PopupControl::ToggleMiniLoadingPopup(true);
    DRequestParam rp;
    // OnSuccess_Request reads the same id again, so it must not change while the request is out.
    rp.Add("stage", Game.tutorialStageId);
    rp.Add("boost", "000");
    GSApi::impl().StartAdventureMode(false, rp, {this, &SceneTutorial::OnSuccess_Request},
                                     {this, &SceneTutorial::OnError_Request});
    GameData::instance().IsPurchasedNoAds() ? Zelkin::AdControl::HideBanner(true)
                                            : Zelkin::AdControl::ShowBanner(false);
}

void SceneTutorial::OnSuccess_Request(const Dict& reply) {
    PopupControl::ToggleMiniLoadingPopup(false);
    // An existing lobby record is kept; one is made only when there is none, since InitStage needs
    // it.
    if (!G.LOBBY_ADV) G.LOBBY_ADV = MakeChecked<DAdventureLobby>();
    G.LOBBY_ADV->InitStage(Game.tutorialStageId);
    StartStageFrom(reply);
    Game.gameMode = TYPE_GAME_MODE::adventure;
}

void SceneTutorial::OnError_Request(TYPE_ERROR_MSG error) {
    Log::Error("back to the title: the first stage was refused ({})", engine::EnumName(error));
    PopupControl::ToggleMiniLoadingPopup(false);
    SceneChanger::ChangeToTitle();
}
