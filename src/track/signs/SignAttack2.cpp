/*
 * Shows the pressed look at a tap; ClearActionState takes back look and count only if there is an
 * exit.
 */
#include "track/signs/SignAttack2.h"

#include "play/car/CarActor.h"

void SignAttack2::OnSignAction(CarActor& car) {
    ++touchCount;
    ChangeActionState(STATE_PRESS);
    car.OnSign_Attack2(*this);
}

void SignAttack2::ClearActionState() {
    if (exit) LookUnused();
}
