/*
 * Starts the flight, then logs the pick-up and tells the car where it happened.
 */
#include "track/items/PickableItem.h"

#include "play/car/CarActor.h"
#include "play/score/ActionLogger.h"

void PickableItem::ProcTriggerEnter(CarActor& car) {
    DoGet(&car.object());
    const Vec3 place = pos();
    car.ctlLogger->AddPickable(place);
    car.OnHit_Pickable(tid, place.x, place.y, place.z);
}
