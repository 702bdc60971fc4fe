// The three states that wear off by themselves: safe from harm, stunned, and driving backwards.
#pragma once

#include "Common.h"

class AutoRecycleAfterSecond;
class ParamControl;

class StatusParam {
public:
    explicit StatusParam(ParamControl& ctlParam);

    // In seconds; each replaces what is left of its state.
    void SetMomentaryShield(float duration);
    void SetStun(float duration);
    void SetReverse(float duration) { reverseDuration = duration; }

    void Update();
    void Reset();
    void DestroyEffect_Stun();

    bool isMomentaryShield() const { return momentaryShieldDuration > 0; }
    bool isStun() const { return stunDuration > 0; }
    bool isReverse() const { return reverseDuration > 0; }
    bool isAbnormal() const { return isStun() || isReverse(); }

    // Seconds left.
    float momentaryShieldDuration = 0;
    float stunDuration = 0;
    float reverseDuration = 0;

    Ref<Object> stunGfxTemplate;
    Ref<AutoRecycleAfterSecond> stunGfx;

private:
    ParamControl& ctlParam;
};
