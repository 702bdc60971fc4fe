/*
 * Counts the tap and hands over the sign itself, which carries `pivot`.
 */
#include "track/signs/SignAttack.h"

#include "play/car/CarActor.h"

void SignAttack::OnSignAction(CarActor& car) {
    ++touchCount;
    car.OnSign_Attack(*this);
}
