// The one shape that physics measures with: a turned box, grown by a radius. A box has no radius, a sphere no box, and
// a capsule's box is a line along its y axis.
#pragma once

#include "engine/math/Shapes.h"

#include <optional>

namespace engine {

struct Volume {
    Vec3 center;
    glm::mat3 axes{1};  // of length 1, at right angles
    Vec3 extents;       // half the size of the box
    float radius = 0;

    Bounds bounds() const;
};

struct Gap {
    float distance;  // below 0 where the two overlap
    Vec3 normal;     // the direction in which it widens fastest
};

/// From a sphere or a capsule to any volume.
Gap GapBetween(const Volume& round, const Volume& other);

/// Volumes that merely touch do not overlap.
bool Overlap(const Volume& a, const Volume& b);

/// Where the ray enters, and the surface's normal there. None when it misses or begins inside.
std::optional<Gap> Cast(const Ray& ray, const Volume& volume);

}  // namespace engine
