// Something to collect for a mission's sake alone.
#pragma once

#include "track/items/ItemBase.h"

class PickableItem : public ItemBase {
protected:
    void ProcTriggerEnter(CarActor& car) override;
};
