// What the surroundings do to one car: the weather takes some of its power, and belts and fans push it.
#pragma once

#include "Common.h"
#include "model/enums/Kits.h"

#include <vector>

class ParamControl;

class EffectEnvironment {
public:
    /// Reads the car's setting, which `ctlParam` must have by now.
    EffectEnvironment(ParamControl& ctlParam, TYPE_WEATHER weather);

    /// Forgets all pushes.
    void Reset();

    /// Once, at the start of the race.
    void ApplyWeatherEffect();
    void RemoveWeatherEffect();

    /// A second push of the same obstacle adds to its first.
    void AddPushOffset(int obsUid, Vec3 offset, bool isClamp);
    void ClearPushOffset(int obsUid);
    void CalcPushOffset();

    TYPE_WEATHER weather;
    float accDecEffect = 0;       // the share of the acceleration that this weather takes
    float speedMaxDecEffect = 0;  // and of the top speed
    bool hasTween = false;        // a scripted motion has the car, which meanwhile cannot jump or start a Fever
    Vec3 pushClampOffset;         // the sum of the pushes that move the car, within its lane
    Vec3 pushOffset;              // the sum of the others, which only recordings see

private:
    struct OffsetInfo {
        int obsUid = 0;
        Vec3 pos;
    };

    ParamControl& ctlParam;
    std::vector<OffsetInfo> pushClampOffsets, pushOffsets;  // in the order in which they began
};
