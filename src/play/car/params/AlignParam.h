// Glides a car sideways to the middle or an edge of a lane.
#pragma once

#include "Common.h"

class ParamControl;

class AlignParam {
public:
    explicit AlignParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}

    /// `to`: 1 is the lane's edge at the lower coordinate, −1 the other, anything else its middle.
    void InitAction(Vec3 carPos, Vec3 signPos, int to, float sizeHalf, float duration);
    void CheckAlign(Object& car);
    void Reset() { active = false; }

    bool active = false;
    float from = 0, to = 0;  // across the lane
    float duration = 0;      // seconds
    float elapsed = 0;

private:
    ParamControl& ctlParam;
};
