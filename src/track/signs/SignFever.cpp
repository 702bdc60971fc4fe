/*
 * A tap 0.3 off the centre scores 0.6, which is good and passes on 1; a great one passes on 2.
 */
#include "track/signs/SignFever.h"

#include "play/car/CarActor.h"

void SignFever::OnSignAction(CarActor& car) {
    ++touchCount;
    const ACTION_RESULT result = JudgeByFixedBounds(car);
    if (result != ACTION_RESULT::bad) car.OnSign_Fever(result == ACTION_RESULT::great ? 2.f : 1.f);
}
