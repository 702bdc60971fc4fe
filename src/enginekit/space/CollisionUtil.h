// Distances, quadrants and circles in the x-y plane; the z of a point is ignored. Circles that only touch do not hit.
#pragma once

#include "Common.h"

#include <cmath>

namespace Zelkin::CollisionUtil {

constexpr float Squared(float v) {
    return v * v;
}

constexpr float DistanceSqr(float x1, float y1, float x2, float y2) {
    return Squared(x1 - x2) + Squared(y1 - y2);
}
inline float DistanceSqr(Vec3 a, Vec3 b) {
    return DistanceSqr(a.x, a.y, b.x, b.y);
}
inline float Distance(float x1, float y1, float x2, float y2) {
    return std::sqrt(DistanceSqr(x1, y1, x2, y2));
}

/// Of the way from the first point to the second: 1 begins at +x, 2 at +y, 3 at −x and 4 at −y. Equal points give 1.
inline int GetQuadrant(float x1, float y1, float x2, float y2) {
    float degrees = std::atan2(y2 - y1, x2 - x1) * 57.29578f;
    return engine::TruncateToInt(std::fmod(degrees + 360, 360.f) / 90) + 1;
}
inline int GetQuadrant(Vec3 a, Vec3 b) {
    return GetQuadrant(a.x, a.y, b.x, b.y);
}

constexpr bool IsHitCircleCircle(float x1, float y1, float x2, float y2, float distSqr) {
    return DistanceSqr(x1, y1, x2, y2) < distSqr;
}
constexpr bool IsHitCircleCircle(float x1, float y1, float r1, float x2, float y2, float r2) {
    return IsHitCircleCircle(x1, y1, x2, y2, Squared(r1 + r2));
}
inline bool IsHitCircleCircle(Vec3 a, Vec3 b, float distSqr) {
    return DistanceSqr(a, b) < distSqr;
}

}  // namespace Zelkin::CollisionUtil
