// A box that flies to the car and opens there, on the item that the map has put into it or on one that is drawn.
#pragma once

#include "track/items/FieldItemBase.h"

NAMED_ENUM(TYPE_RANDOM_ITEM, random, fever, shield, score2x, magnet, giant);

class FieldItemRandomBox : public FieldItemBase {
public:
    FieldItemRandomBox() : FieldItemBase(TYPE_ITEM::randomBooster) {}

    static void Describe(auto& d) {
        FieldItemBase::Describe(d);
        d.Field("randomType", &FieldItemRandomBox::randomType);
    }

    TYPE_RANDOM_ITEM randomType = TYPE_RANDOM_ITEM::random;

protected:
    void OnActionGet(CarActor& car) override;
    void ProcDestroy() override;

private:
    /// `none` for an empty box.
    TYPE_ITEM DrawContent() const;

    Ref<CarActor> ctlCar;  // that has picked it up
};
