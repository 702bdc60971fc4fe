/*
 * Sizes are copied once at construction, while the end points and the box's centre are read afresh
 * at each call.
 */
#include "play/car/looks/CarBounds.h"

#include "engine/physics/Collider.h"

CarBounds::CarBounds(Object& car, Object& body)
    : headTransform(car.FindChild("GUIDE_F")),
      tailTransform(car.FindChild("GUIDE_B")),
      bodyCollider(body.Get<engine::BoxCollider>()) {
    // The box follows the world's axes: a car turned by 90 degrees would swap width and length.
    const Vec3 size = bodyCollider->bounds().size();
    width = size.x, height = size.y, length = size.z;
    halfWidth = width / 2, halfHeight = height / 2, halfLength = length / 2;
}

Vec3 CarBounds::head() const {
    return headTransform->position();
}

Vec3 CarBounds::tail() const {
    return tailTransform->position();
}

float CarBounds::centerY() const {
    return bodyCollider->center().y;
}
