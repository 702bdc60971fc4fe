#include "play/StageStart.h"

#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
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

void StartCrazyFrom(const Dict& reply) {
    G.LOBBY_CRA->UpdateByJson(reply["stage"].AsDict());
    const DCrazyStage& stage = *G.LOBBY_CRA->stage;
    Game.InitData(stage.map, stage.heart, reply);
    Game.gameMode = TYPE_GAME_MODE::crazy;
    SceneChanger::ChangeToGameLoading();
}

void StartRaceFrom(const Dict& reply) {
    G.LOBBY_RAC->UpdateByJson(reply["rac"].AsDict());
    const DRaceStage& stage = *G.LOBBY_RAC->stage;
    Game.InitData(stage.map, stage.heart, reply);
    if (stage.type == TYPE_PVP::vs5) UserStorage::Game::leaguePlay.Set(true);  // a duel makes nobody a member
    G.ME->rankPointBeforeRace = G.ME->racScore;
    Game.gameMode = TYPE_GAME_MODE::race;
    SceneChanger::ChangeToGameLoading();
}
