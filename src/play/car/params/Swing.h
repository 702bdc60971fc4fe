// A rotation about one axis that starts and ends gently: a car's yaw in a turn, and its pitch onto a slope.
#pragma once

#include "Common.h"

struct Swing {
    /// Between two angles in degrees, the shorter way round.
    void Start(Vec3 axis, float from, float to, float seconds) {
        rotationApply = rotationFrom = engine::AngleAxis(from, axis);
        rotationTo = engine::AngleAxis(to, axis);
        if (glm::dot(rotationFrom, rotationTo) < 0) rotationTo = -rotationTo;
        duration = seconds;
        elapsedTime = 0;
    }

    /// False once it has arrived.
    bool Advance(float seconds) {
        elapsedTime += seconds;
        if (elapsedTime >= duration) {
            rotationApply = rotationTo;
            return false;
        }
        const float share = glm::smoothstep(0.f, duration, elapsedTime);
        rotationApply = glm::normalize(rotationFrom * (1 - share) + rotationTo * share);
        return true;
    }

    Quat rotationFrom, rotationTo;
    Quat rotationApply;  // where it has got to
    float duration = 0, elapsedTime = 0;
};
