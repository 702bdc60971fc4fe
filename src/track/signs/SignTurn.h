// Turns the car at a tap, and judges the tap by its distance from the centre. It faces the heading after the turn.
#pragma once

#include "track/signs/SignBase.h"

/// Quarter turns to the right; `absolute` takes a car from any side.
NAMED_ENUM(TYPE_TURN, left = -1, absolute = 0, right = 1, back = 2);

class SignTurn : public SignBase {
public:
    bool IsCorrectDirection(int carDir) const override;
    void OnSignAction(CarActor& car) override;
    void ClearActionState() override { LookUnused(); }

    static void Describe(auto& d) {
        SignBase::Describe(d);
        d.Field("turn", &SignTurn::turn);
        d.Field("hasDamage", &SignTurn::hasDamage);
    }

    int turn = 0;            // a `TYPE_TURN`
    bool hasDamage = false;  // a bad turn costs half a heart
};
