#include "play/StageStart.h"

#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "scenes/SceneChanger.h"

void StartStageFrom(const Dict& reply) {
    DAdventureStage& stage = *G.LOBBY_ADV->stage;
    stage.UpdateByJson(reply["stage"].AsDict());
    Game.InitData(stage.map, stage.heart, reply);
    Game.gameMode = stage.gameMode;

    UserStorage::Game::lastPlayedStageId.Set(stage.id);
    G.ME->totalStarBeforAdv = G.ME->totalStar;
    G.ME->chapterIdBeforAdv = G.chapterId;
    G.ME->missionClearBeforeAdv = {stage.mission->isClear};
    SceneChanger::ChangeToGameLoading();
}
