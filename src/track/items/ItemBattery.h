// A heart on the road, which gives energy back.
#pragma once

#include "track/items/ItemBase.h"

class ItemBattery : public ItemBase {
public:
    static void Describe(auto& d) {
        ItemBase::Describe(d);
        d.Field("isBig", &ItemBattery::isBig);
    }

    bool isBig = false;

protected:
    void ProcTriggerEnter(CarActor& car) override { Give(car, isBig ? TYPE_ITEM::batteryBig : TYPE_ITEM::battery); }
};
