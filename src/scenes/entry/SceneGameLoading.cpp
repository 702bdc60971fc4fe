#include "scenes/entry/SceneGameLoading.h"

#include "model/G.h"
#include "play/Game.h"
#include "scenes/MapDataLoader.h"
#include "scenes/SceneChanger.h"
#include "track/text/BuilderUtil.h"
#include "track/text/MapCheck.h"
#include "ui/PopupControl.h"

void SceneGameLoading::OnCreated() {
    G.Init();
    CheckDB();
}

void SceneGameLoading::InitScene() {
    MapDataLoader::LoadStageMap(*Game.map, {this, &SceneGameLoading::OnLoaded});
}

void SceneGameLoading::OnLoaded(const std::optional<std::string>& mapData) {
    try {
        if (!mapData || mapData->empty()) throw engine::FormatError("there is no text");
        CheckTrackText(*mapData);
    } catch (const engine::FormatError& error) {
        Log::Error("back to the title: the map {} cannot be played: {}", Game.map->id, error.what());
        PopupControl::ToggleMiniLoadingPopup(false);
        SceneChanger::ChangeToTitle();
        return MapDataLoader::DropStageMapCopy(*Game.map);
    }
    G.mapDataList = BuilderUtil::ParseMapData(*mapData);
    G.mapData = *mapData;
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
