// What a phone feels of gravity and of being moved. A desktop stands upright and still, unless a test shakes it.
#pragma once

#include "engine/base/Session.h"
#include "engine/math/Math.h"

namespace engine {

struct Accelerometer {
    static Accelerometer& Get() { return PerSession<Accelerometer>(); }

    Vec3 acceleration{0, -1, 0};  // in g, along the axes of the screen
};

}  // namespace engine
