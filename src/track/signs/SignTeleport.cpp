/*
 * Without an exit a tap still counts and shows the pressed look, and ClearActionState then leaves
 * both as they are.
 */
#include "track/signs/SignTeleport.h"

#include "play/car/CarActor.h"

void SignTeleport::OnSignAction(CarActor& car) {
    ++touchCount;
    ChangeActionState(STATE_PRESS);
    if (exit) car.OnSign_Teleport(*this);
}

void SignTeleport::ClearActionState() {
    if (exit) LookUnused();
}
