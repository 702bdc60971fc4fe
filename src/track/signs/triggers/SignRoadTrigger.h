// Lets a block of the road fall for good, a moment after the car has come onto it often enough.
#pragma once

#include "engine/animation/Tween.h"
#include "track/signs/SignBase.h"

/// From where a car counts: anywhere, along the sign's heading, or along it either way.
NAMED_ENUM(TYPE_CHECK_DIRECTION, none, dir4, axis);

class SignRoadTrigger : public SignBase {
public:
    void DoFall();

    void OnCreated() override;
    bool GetCheckDirection() const override { return direction != TYPE_CHECK_DIRECTION::none; }
    bool IsCorrectDirection(int carDir) const override;
    void OnSignAction(CarActor& car) override;

    static void Describe(auto& d) {
        SignBase::Describe(d);
        d.Field("road", &SignRoadTrigger::road);
        d.Field("direction", &SignRoadTrigger::direction);
        d.Field("hitCountMax", &SignRoadTrigger::hitCountMax);
        d.Field("delay", &SignRoadTrigger::delay);
        d.Field("duration", &SignRoadTrigger::duration);
        d.Field("fallDist", &SignRoadTrigger::fallDist);
    }

    Ref<Object> road;
    TYPE_CHECK_DIRECTION direction = TYPE_CHECK_DIRECTION::none;
    int hitCountMax = 1;
    float delay = 0.3f;     // seconds
    float duration = 0.2f;  // seconds
    float fallDist = 3;

private:
    void DoFall_End(engine::Tween sequence);

    int hitCount = 0;
};
