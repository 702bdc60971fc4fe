#pragma once

#include "model/records/DReward.h"
#include "model/settings/UserStorage.h"

/// In the collection, until the player has looked at it there. Only a car or a pet.
inline void MarkAsNew(const DReward& reward) {
    if (reward.isCar()) UserStorage::SetKey_NewCars(reward.param);
    if (reward.isPet()) UserStorage::SetKey_NewPets(reward.param);
}
