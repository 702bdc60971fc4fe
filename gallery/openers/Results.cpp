/*
 * Shapes the result of an adventure stage: excel lifts score and mission while the run is on,
 * crazyNews opens a part of the clear panel once that is in the scene.
 */
#include "Opener.h"
#include "engine/object/Scene.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "panels/modes/result/adventure/PanelGameClearAdv.h"
#include "play/modes/GameModeBase.h"
#include "play/score/MissionManager.h"
#include "play/score/ScoreManager.h"

namespace ResultOpeners {

using Words = const std::string&;

// Three stars, and the mission too.
const Opener excel("excel", [](Words) {
    DAdventureStage& stage = *G.LOBBY_ADV->stage;
    GameModeBase& mode = *engine::Scene::FindComponent<GameModeBase>();
    // The last star's mark is added to the score so far. With marks of 100, 200 and 300 it adds
    // 300, enough even from zero.
    mode.mgrScore->IncrScore(stage.starMission.back(), false);
    // The mission's own limit is passed as its score, whatever type the mission has.
    mode.mgrMission->TrackMissionScore(stage.mission->type, METHOD_MISSION_SCORE::reset, stage.mission->limit);
});

const Opener crazyNews("crazyNews",
                       [](Words) { engine::Scene::FindComponent<PanelGameClearAdv>()->panelCrazyOpen->Init(2); });

}  // namespace ResultOpeners
