// Swings a car's nose round to its new heading. The car already drives that way.
#pragma once

#include "play/car/params/Swing.h"

class ParamControl;

class TurnParam {
public:
    explicit TurnParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}

    /// The faster the car, the quicker the turn. `amount` is in quarter turns.
    void InitAction(Vec3 fromEuler, float yAngle, float speedPercent, int amount);
    void ApplyRotation(Object& car);
    void Reset() { active = false; }

    bool active = false;
    Swing swing;

private:
    ParamControl& ctlParam;
};
