/*
 * Drives a short run to its end and shapes the outcome by a Finish. The hook from EntryFor
 * prepares the stage, then the constructor sets energy and score, waits for the coins, and either
 * gives up or lets the car reach the finish. It returns once the result panel exists.
 */
#include "result/Ending.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DUserMe.h"
#include "model/records/Reading.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "play/score/ScoreManager.h"
#include "server/requests/RequestAdventureResult.h"

namespace {

SmallMap ShortRoad() {
    SmallMap map;
    return map.Road(1).Coin().Road(1).Coin().Road(3).Finish();
}

StageEntry EntryFor(const Finish& finish) {
    const auto prepare = [finish] {
        DAdventureStage& stage = *G.LOBBY_ADV->stage;
        Game.gameMode = stage.gameMode = TYPE_GAME_MODE::adventure;  // also where a boss would wait
        Game.isFirstPlay = false;                                    // or the coach would come, and lucky coins
        stage.mission->type = TYPE_ADVENTURE_MISSION::heartRemain;
        stage.mission->isGT = true;
        // Any heart left is more than 0, while 9 is out of reach.
        stage.mission->limit = finish.achievesMission ? 0 : 9;
    };
    return {.stage = finish.stage, .isReplay = finish.isReplay, .onReply = prepare};
}

}  // namespace

Ending::Ending(const Finish& finish) : Ceremony(ShortRoad(), EntryFor(finish)), before(WealthNow()) {
    // The hook had to say false for the start; the result must see the real value.
    Game.isFirstPlay = !finish.isReplay;
    mode().ctlCarParam().energy->Reset(1);  // half a heart earns no points
    // Three stars need the score in entry 2; none adds nothing.
    if (finish.stars > 0) mode().mgrScore->IncrScore(G.LOBBY_ADV->stage->starMission.at(finish.stars - 1), false);
    // Both coins are collected before a failure too, so every result can expect them.
    Until([this] { return mode().mgrScore->coin() == CoinsOnTheRoad; });

    if (finish.fails) {
        G.DispatchEvent(EventCreator::ClickExitInGame());
    } else if (Until(PlimboEventType::INGAME_CLEAR) && finish.onReply) {
        finish.onReply(*RequestAdventureClear::response);
    }
    if (!Until([this] { return bool(panel = engine::Scene::FindComponent<ResultHost>()); })) {
        throw std::runtime_error("no result has come");
    }
}

std::vector<DReward> Ending::Rewards(const char* key) {
    return Reading::ReadOr(*RequestAdventureClear::response, key, std::vector<DReward>());
}
