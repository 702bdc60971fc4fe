// The edges of a box as on a page, where y grows downwards: the top is the smaller y.
#pragma once

#include "engine/math/Shapes.h"

namespace Zelkin::BoundsExtension {

inline float Top(const engine::Bounds& b) {
    return b.min().y;
}
inline float Bottom(const engine::Bounds& b) {
    return b.max().y;
}
inline float Left(const engine::Bounds& b) {
    return b.min().x;
}
inline float Right(const engine::Bounds& b) {
    return b.max().x;
}

}  // namespace Zelkin::BoundsExtension
