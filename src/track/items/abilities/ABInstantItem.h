// An ability that hands the car an item, as if it had been picked up.
#pragma once

#include "model/enums/Play.h"
#include "track/items/abilities/AbilityBase.h"

struct EParamEvent;

class ABInstantItem : public AbilityBase {
public:
    ABInstantItem(TYPE_ITEM itemType, float p1, float p2) : itemType(itemType), p1(p1), p2(p2) {}

    void Init() override;
    void Execute() override;

private:
    void GiveItem();
    void OnParamEnd(const EParamEvent& event);

    TYPE_ITEM itemType;
    float p1;  // the chance; but a fever's top speed, and a magnet is certain
    float p2;  // seconds; of batteries, the energy
};
