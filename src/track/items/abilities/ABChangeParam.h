// An ability that changes one value of the car's setting, once and for the whole run.
#pragma once

#include "track/items/abilities/AbilityBase.h"

class ABChangeParam : public AbilityBase {
public:
    ABChangeParam(TYPE_ABILITY_PARAM target, float p1, float p2) : target(target), p1(p1), p2(p2) {}

    void Execute() override;

private:
    TYPE_ABILITY_PARAM target;
    float p1;  // the change
    float p2;  // which obstacles it is about, where that matters: a group id or a type id
};
