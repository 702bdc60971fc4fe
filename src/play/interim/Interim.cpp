/*
 * Picks a stage, asks the server for its chapter and then for the start of the run, and hands the
 * reply on. Each step begins in the callback of the one before, and an error in either request
 * leads back to the title.
 */
#include "play/interim/Interim.h"

#include "constants/Constants.h"
#include "engine/assets/Package.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "play/StageStart.h"
#include "scenes/SceneChanger.h"
#include "server/GSApi.h"

namespace {

bool HasMap(int stageId) {
    return engine::Package::Locate(fmt::format("{}/{}", Constants::STAGE_PATH, stageId)).has_value();
}

int NextStageToDrive() {
    // Both flags are read and cleared before either is tested, so neither is left over for the
    // next visit. From stage 7 a retry gives 7 and next gives 8, as do both together.
    const bool isRetry = std::exchange(G.isAdvRetry, false), isNext = std::exchange(G.isAdvNextStage, false);
    if (isRetry || isNext) return G.stageId + (isNext ? 1 : 0);
    // Stage 1 stands in when the package has no map for the last unlocked stage.
    return HasMap(G.ME->lastUnlockStageID()) ? G.ME->lastUnlockStageID() : 1;
}

}  // namespace

void InterimLobby::OnCreated() {
    G.Init();
    CheckDB();
}

void InterimLobby::InitScene() {
    BaseScene::InitScene();
    // The stage is set up before the request goes out, as its reply leads straight to
    // `StartStage`.
    G.LOBBY_ADV->InitStage(NextStageToDrive());
    lobbyRequest_.RequestInfo(G.chapterId, 0, {this, [this](auto, auto) { StartStage(); }},
                              SceneChanger::ChangeToTitle);
}

void InterimLobby::StartStage() {
    DRequestParam rp;
    rp.Add("stage", G.stageId);
    rp.Add("boost", "000");
    GSApi::impl().StartAdventureMode(false, rp, {this, &InterimLobby::OnStarted},
                                     [](TYPE_ERROR_MSG) { SceneChanger::ChangeToTitle(); });
}

void InterimLobby::OnStarted(const Dict& reply) {
    StartStageFrom(reply);
    Game.isFirstPlay = G.LOBBY_ADV->stage->isFirst;
}
