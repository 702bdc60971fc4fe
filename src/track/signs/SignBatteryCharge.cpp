/*
 * Passes on 2 for a great tap and 1 for a good one; a bad tap gives nothing but still counts.
 */
#include "track/signs/SignBatteryCharge.h"

#include "play/car/CarActor.h"

void SignBatteryCharge::OnSignAction(CarActor& car) {
    ++touchCount;
    const ACTION_RESULT result = JudgeByFixedBounds(car);
    if (result != ACTION_RESULT::bad) car.OnSign_EnergyCharge(result == ACTION_RESULT::great ? 2 : 1);
}
