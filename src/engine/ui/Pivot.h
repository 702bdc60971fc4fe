// The point of a rectangle that its object's position stands for; also how things line up inside one.
#pragma once

#include "engine/base/Enum.h"
#include "engine/math/Math.h"

namespace engine {

NAMED_ENUM(Pivot, topLeft, top, topRight, left, center, right, bottomLeft, bottom, bottomRight);

/// From (0, 0) at the lower left to (1, 1) at the upper right.
inline Vec2 SharesOf(Pivot pivot) {
    const int index = static_cast<int>(pivot);
    return Vec2(index % 3, 2 - index / 3) / 2.f;
}

}  // namespace engine
