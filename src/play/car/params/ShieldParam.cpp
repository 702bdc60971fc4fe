/*
 * Empties the count, after `active` has read it to decide on `DestroyShield`.
 */
#include "play/car/params/ShieldParam.h"

#include "play/car/CarControl.h"
#include "play/car/params/ParamControl.h"

void ShieldParam::Reset() {
    if (active()) ctlParam.ctlCar->DestroyShield();
    count = 0;
}
