// Moves the centre of a collider: `ColliderExtensions::SetCenterZ(sphere, 2)`.
#pragma once

#include "Common.h"
#include "engine/physics/Collider.h"

namespace ColliderExtensions {

// Replaces one coordinate and keeps the other two: a centre of (1, 2, 3) with n = 5 becomes (5, 2,
// 3).
inline void SetCenterX(engine::Collider& c, float n) {
    c.SetCenter(engine::WithX(c.center(), n));
}

inline void SetCenterY(engine::Collider& c, float n) {
    c.SetCenter(engine::WithY(c.center(), n));
}

inline void SetCenterZ(engine::Collider& c, float n) {
    c.SetCenter(engine::WithZ(c.center(), n));
}

// Counts from the present centre, so calling it twice with n = 2 shifts the collider by 4 along x.
inline void AddCenterX(engine::Collider& c, float n) {
    c.SetCenter(c.center() + Vec3(n, 0, 0));
}

inline void AddCenterY(engine::Collider& c, float n) {
    c.SetCenter(c.center() + Vec3(0, n, 0));
}

inline void AddCenterZ(engine::Collider& c, float n) {
    c.SetCenter(c.center() + Vec3(0, 0, n));
}

/// Only x and y: the collider keeps its z.
inline void SetCenter(engine::Collider& c, Vec3 vec) {
    // A centre of (1, 2, 3) given (7, 8, 9) ends at (7, 8, 3).
    c.SetCenter({vec.x, vec.y, c.center().z});
}

}  // namespace ColliderExtensions

namespace Zelkin::ColliderExtension {

using ColliderExtensions::AddCenterX, ColliderExtensions::AddCenterY, ColliderExtensions::AddCenterZ;
using ColliderExtensions::SetCenterX, ColliderExtensions::SetCenterY, ColliderExtensions::SetCenterZ;

// Shifts along all three axes, z included, unlike SetCenter, which takes only x and y from its
// vector.
inline void AddCenter(engine::Collider& c, Vec3 vec) {
    c.SetCenter(c.center() + vec);
}

}  // namespace Zelkin::ColliderExtension
