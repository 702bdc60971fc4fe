// A treat on the road, worth points. A small one takes the shape of the car's own favourite.
#pragma once

#include "track/items/ItemBase.h"

class ItemScore : public ItemBase {
public:
    void OnCreated() override;

    static void Describe(auto& d) {
        ItemBase::Describe(d);
        d.Field("isBig", &ItemScore::isBig);
        d.Field("baseModel", &ItemScore::baseModel);
    }

    bool isBig = false;
    Ref<Object> baseModel;

protected:
    void ProcTriggerEnter(CarActor& car) override { Give(car, isBig ? TYPE_ITEM::scoreBig : TYPE_ITEM::score); }
};
