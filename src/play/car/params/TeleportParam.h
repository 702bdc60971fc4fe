// Flies a car along an arc: in one hop to a warp's exit, or in two by way of the boss's head. Meanwhile the car does
// not drive.
#pragma once

#include "Common.h"
#include "engine/animation/Tween.h"

class BossControl;
class ParamControl;

class TeleportParam : public engine::Tracked {
public:
    explicit TeleportParam(ParamControl& ctlParam);

    /// The warp. The car takes the exit's heading, but its model is not turned.
    void InitAction(Object& car, Vec3 toPos, Vec3 toRot);
    /// The ram.
    void InitAction(Object& car, const Object& to, BossControl& target, int damage);
    /// A flight that is under way goes on.
    void Reset() { active = false; }

    bool active = false;
    bool finished = false;    // until the car has taken note of the landing
    float duration = 0;       // seconds of a warp
    float postDelay = 0.07f;  // seconds of rest at its exit
    engine::Tween tween;

private:
    void Fly(Object& car, Vec3 toRot);
    void OnEndTween(engine::Tween ended);
    Routine DoAttack(float delay, Ref<BossControl> target, int damage);

    ParamControl& ctlParam;
};
