// The library's helpers for vectors in space: those of core/space/Vector3Extensions.h, and a few more.
#pragma once

#include "core/space/Vector3Extensions.h"
#include "engine/math/Shapes.h"

namespace Zelkin {

using ::COORDINATE_SYSTEM;

namespace Vector3Extension {

using Vector3Extensions::LookRotationY, Vector3Extensions::ToQuaternion;
using Vector3Extensions::To90Y, Vector3Extensions::ToPositive;
using Vector3Extensions::ToRound, Vector3Extensions::ToIntVector3;

/// The direction nearest to the yaw `v.y`: 170 gives 2, where the game's gives 1.
int ToDirIndex(Vec3 v);
/// The grid step, as the game's.
int ToDirIndex(Vec3 v, Vec3 towards);
/// The rotation of `ToDirIndex(v)`.
Quat To90(Vec3 v);

// See `VectorText`. Offsets are added after rounding.
std::string ToStringCode(Vec3 v, std::string_view separator = ",");
std::string ToStringCode(Vec3 v, int precision, std::string_view separator = ",");
std::string ToStringCodeRound(Vec3 v, std::string_view separator = ",");
std::string ToStringCodeRound(Vec3 v, int x, int y, int z, std::string_view separator = ",");
std::string ToStringCodeCompact(Vec3 v, std::string_view separator = ",", bool zeroIsNull = true);

float DistanceSquared(Vec3 a, Vec3 b);
/// The threshold is for the squared length.
bool IsZero(Vec3 v, float threshold = 0.001f);
/// The threshold is for each axis.
bool SafeEquals(Vec3 a, Vec3 b, float threshold = 0.001f);

using engine::WithZ;
inline Vec2 XY(Vec3 v) {
    return {v.x, v.y};
}
inline Vec2 XZ(Vec3 v) {
    return {v.x, v.z};
}

/// Onto the plane through the origin; its normal may have any length.
Vec3 Flattened(Vec3 v, Vec3 planeNormal);
inline Vec3 FlatX(Vec3 v) {
    return Flattened(v, engine::Right);
}
inline Vec3 FlatY(Vec3 v) {
    return Flattened(v, engine::Up);
}
inline Vec3 FlatZ(Vec3 v) {
    return Flattened(v, engine::Forward);
}

/// False, and the origin, when the ray runs parallel or away.
bool RayIntersectionPoint(const engine::Plane& plane, const engine::Ray& ray, Vec3& intersectionPos);

}  // namespace Vector3Extension
}  // namespace Zelkin
