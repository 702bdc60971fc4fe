#include "track/signs/SignPause.h"

#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/records/CarHelper.h"
#include "track/gimmicks/MovingBlock.h"

Ref<SignPause> SignPause::Holding() {
    return Game.carPaused ? Game.lastTriggeredSign.As<SignPause>() : Ref<SignPause>();
}

void SignPause::OnCreated() {
    SignBase::OnCreated();
    zone = object().Get<engine::BoxCollider>();
    sizeOrig = zone->size();
}

void SignPause::OnSignAction(CarActor& car) {
    constexpr float RoomToStop = 1.5f;  // a car that was caught at the edge must still be inside for the second tap
    ++touchCount;
    const bool stops = !Game.carPaused;
    zone->SetSize(stops ? Vec3(RoomToStop, sizeOrig.y, RoomToStop) : sizeOrig);
    ChangeActionState(stops ? STATE_PRESS : STATE_NORMAL);
    car.OnSign_Pause(stops);
    // A ferry takes along whomever its own stop holds, be it by the bumper or in mid-air.
    if (stops) car.helper->SetMovingFloor(car.object(), object().parent()->Get<MovingBlock>());
}
