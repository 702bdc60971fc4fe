#include "track/signs/stations/SignStart.h"

#include "model/G.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/modes/GameModeBase.h"
#include "track/build/TrackManager.h"
#include "track/signs/stations/PlimDoor.h"

void SignStart::OnCreated() {
    SignBase::OnCreated();
    useTriggerEnter = useTriggerExit = true;

    const bool tellsTheStory = Game.gameRule && Game.gameRule->useIntroAnimOnFirstStage && G.stageId == 1;
    door = PlimDoor::Create(tellsTheStory ? 2 : 1, *holder);
    door->Regist_StartAnim(*object().FindChild("ShowinAniPivot"));
}

void SignStart::OnFrame() {
    constexpr float LeftBehind = 2.5f;
    // Until the door fetches it the car waits below the origin, however far that is from here.
    if (isReady_ || !ctlGame || !ctlGame->ctlCar || !ctlGame->ctlCar->isReady) return;
    if (glm::length(engine::WithY(ctlGame->ctlCar->object().position() - pos(), 0)) <= LeftBehind) return;
    isReady_ = true;
    ctlGame->mgrTrack->ReplaceStartSignToEndSign();
}

void SignStart::OnSignAction(CarActor& car) {
    if (touchCount > 1) return;
    ++touchCount;
    car.OnEnterSignStart(*this);
}

void SignStart::OnSignActionEnd(CarActor& car) {
    if (touchCount <= 1) car.OnExitSignStart(*this);
}
