// A coin on the road, small or big.
#pragma once

#include "track/items/ItemBase.h"

class ItemCoin : public ItemBase {
public:
    static void Describe(auto& d) {
        ItemBase::Describe(d);
        d.Field("isBig", &ItemCoin::isBig);
    }

    bool isBig = false;

protected:
    void ProcTriggerEnter(CarActor& car) override { Give(car, isBig ? TYPE_ITEM::coinBig : TYPE_ITEM::coin); }
};
