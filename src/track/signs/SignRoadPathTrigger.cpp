/*
 * Gives each car that enters the index after this point's own, so point 0 reports 1. Nothing is
 * reported during a pause or before the game mode and its actor are ready.
 */
#include "track/signs/SignRoadPathTrigger.h"

#include "play/Game.h"
#include "play/car/CarControl.h"
#include "play/car/records/RoadPathChecker.h"
#include "play/modes/GameModeBase.h"
#include "track/build/IdentityQuery.h"

void SignRoadPathTrigger::Init(Ref<GameModeBase> gameMode, int index) {
    ctlGame = gameMode;
    idx = index;
}

void SignRoadPathTrigger::OnTriggerEnter(engine::Collider& other) {
    if (Game.isPaused() || !ctlGame || !ctlGame->ready() || !ctlGame->isActorReady()) return;
    if (const Ref<CarControl> car = IdentityQuery::instance().GetCarControl(other)) {
        car->roadPathChecker->SetPathIndex(idx + 1);
    }
}
