// What a coin on the road is worth, to the purse and to a mission alike.
#pragma once

#include "model/events/Payloads.h"

inline int CoinsIn(const EHitItemEvent& pickUp) {
    return pickUp.isBig ? 10 : 1;
}
