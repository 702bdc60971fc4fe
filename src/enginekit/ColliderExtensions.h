// Moves the centre of a collider: `ColliderExtensions::SetCenterZ(sphere, 2)`.
#pragma once

#include "Common.h"
#include "engine/physics/Collider.h"

namespace ColliderExtensions {

// The flag chooses at compile time between adding to a coordinate and replacing it. The whole
// centre is read and written back, so the two other coordinates stay.
template <bool adds>
struct CenterChange {
    void operator()(engine::Collider& c, float n) const {
        Vec3 center = c.center();
        center[axis] = adds ? center[axis] + n : n;
        c.SetCenter(center);
    }

    int axis;
};

// Constants that are called like functions; the number in braces is the index into the vector.
inline constexpr CenterChange<false> SetCenterX{0}, SetCenterY{1}, SetCenterZ{2};
inline constexpr CenterChange<true> AddCenterX{0}, AddCenterY{1}, AddCenterZ{2};

/// Only x and y: the collider keeps its z.
inline void SetCenter(engine::Collider& c, Vec3 vec) {
    c.SetCenter({vec.x, vec.y, c.center().z});
}

}  // namespace ColliderExtensions

namespace Zelkin::ColliderExtension {

using ColliderExtensions::AddCenterX, ColliderExtensions::AddCenterY, ColliderExtensions::AddCenterZ;
using ColliderExtensions::SetCenterX, ColliderExtensions::SetCenterY, ColliderExtensions::SetCenterZ;

// Moves all three axes, z included, unlike SetCenter above.
inline void AddCenter(engine::Collider& c, Vec3 vec) {
    c.SetCenter(c.center() + vec);
}

}  // namespace Zelkin::ColliderExtension
