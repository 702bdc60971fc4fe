/*
 * Measures rays against planes and boxes against boxes, with each box held as a center and half
 * its size.
 */
#include "engine/math/Shapes.h"

#include <cmath>

namespace engine {

std::optional<float> Plane::Cast(const Ray& ray) const {
    float approach = glm::dot(ray.direction, normal);
    if (std::abs(approach) < 1e-6f) return std::nullopt;
    // From 10 above a floor straight down this is -10 / -1 = 10; a plane behind the origin gives a
    // negative distance.
    float distance = glm::dot(point - ray.origin, normal) / approach;
    return distance > 0 ? std::optional(distance) : std::nullopt;
}

bool Bounds::Intersects(const Bounds& other) const {
    // Boxes that only touch count as intersecting.
    return glm::all(glm::lessThanEqual(glm::abs(center - other.center), extents + other.extents));
}

void Bounds::Include(const Bounds& other) {
    *this = Between(glm::min(min(), other.min()), glm::max(max(), other.max()));
}

Bounds Bounds::Transformed(const Mat4& transform) const {
    Vec3 reach(0);
    // Absolute values add up the furthest reach: extents of 1 turned 45 degrees about y reach 1.41
    // along x.
    for (int axis = 0; axis < 3; ++axis) reach += glm::abs(Vec3(transform[axis])) * extents[axis];
    return {Vec3(transform * Vec4(center, 1)), reach};
}

}  // namespace engine
