#include "Opener.h"
#include "engine/object/Scene.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "panels/modes/result/adventure/PanelGameClearAdv.h"
#include "play/modes/GameModeBase.h"
#include "play/score/ScoreManager.h"

namespace ResultOpeners {

using Words = const std::string&;

const Opener stars("stars", [](Words count) {
    const int score = G.LOBBY_ADV->stage->starMission.at(std::stoi(count) - 1);
    engine::Scene::FindComponent<GameModeBase>()->mgrScore->IncrScore(score, false);
});

const Opener crazyNews("crazyNews",
                       [](Words) { engine::Scene::FindComponent<PanelGameClearAdv>()->panelCrazyOpen->Init(2); });

}  // namespace ResultOpeners
