/*
 * Loads the map's data through a track builder added to this object, then changes scene by game
 * mode. Game.map must be set before InitScene, which dereferences it. OnLoaded stores the records
 * and map data in G before it asks for the change. Modes without a case of their own go to the
 * stage game.
 */
#include "scenes/entry/SceneGameLoading.h"

#include "engine/object/Object.h"
#include "model/G.h"
#include "play/Game.h"
#include "scenes/SceneChanger.h"
#include "track/build/BuilderNormalTrack.h"

void SceneGameLoading::OnCreated() {
    G.Init();
    CheckDB();
}

void SceneGameLoading::InitScene() {
    object().Add<BuilderNormalTrack>()->LoadMapData(*Game.map, {this, &SceneGameLoading::OnLoaded});
}

void SceneGameLoading::OnLoaded(const std::vector<std::string>& records, const std::string& mapData) {
    G.mapDataList = records;
    G.mapData = mapData;
    OpenGameScene();
}

void SceneGameLoading::OpenGameScene() {
    using enum TYPE_GAME_MODE;
    switch (Game.gameMode) {
        case crazy: return SceneChanger::ChangeToCrazyGame();
        case race:
        case jRallyTournament: return SceneChanger::ChangeToPvpGame();
        case raceReplay: return SceneChanger::ChangeToPvpReplayGame();
        default: return SceneChanger::ChangeToStageGame();
    }
}
