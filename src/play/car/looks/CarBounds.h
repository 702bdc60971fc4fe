// A car's size, measured once from its model's box, and the points at its front and back.
#pragma once

#include "Common.h"

namespace engine {
class BoxCollider;
}

class CarBounds {
public:
    /// The car has the children "GUIDE_F" and "GUIDE_B"; the body has the box.
    CarBounds(Object& car, Object& body);

    // In the world.
    Vec3 head() const;
    Vec3 tail() const;
    /// Of the box, in its own space.
    float centerY() const;

    Ref<Object> headTransform, tailTransform;
    Ref<engine::BoxCollider> bodyCollider;
    float width = 0, length = 0, height = 0;  // along the world's x, z and y as the car stood then
    float halfWidth = 0, halfLength = 0, halfHeight = 0;
};
