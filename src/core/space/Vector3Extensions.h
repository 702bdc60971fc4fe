// Vectors on the track's grid. Everything there faces one of four directions, numbered 0 to 3 for the yaws 0, 90, 180
// and 270; a step in a direction (`MathUtil::MoveByDirectionIndex`) goes against the forward of its yaw.
// Rounding takes halves to even.
#pragma once

#include "Common.h"

#include <string>

/// Between the engine's facing and that of the game's models, which look the other way.
NAMED_ENUM(COORDINATE_SYSTEM, normal = 1, toZelkin = 11, toNormal = 12);

namespace Vector3Extensions {

/// The quarter in which the yaw `v.y` lies: 170 gives 1. (From a rotation, the nearest is taken: 2.)
int ToDirIndex(Vec3 v);
/// The direction of the step from `v` to `t`; −1 when they share neither x nor z, and 2 when they share both.
int ToDirIndex(Vec3 v, Vec3 t);
/// The yaw in whole degrees, 0 to 359.
int To90Y(Vec3 v);
/// The rotation of `ToDirIndex(v)`.
Quat To90(Vec3 v);

/// Angles from −720 upwards into [0, 360).
Vec3 ToPositive(Vec3 v);
Vec3 ToRound(Vec3 v);
inline Vec3 ToIntVector3(Vec3 v) {
    return ToRound(v);
}

/// `rot` with the yaw that looks from `lookPos` through `pos`.
Vec3 LookRotationY(Vec3 pos, Vec3 rot, Vec3 lookPos);
/// From Euler angles.
Quat ToQuaternion(Vec3 v, COORDINATE_SYSTEM type = COORDINATE_SYSTEM::normal);

// See `VectorText`.
std::string ToStringCode(Vec3 v);
std::string ToStringCode(Vec3 v, int precision);
/// The offsets are added after rounding.
std::string ToStringCodeRound(Vec3 v, int x = 0, int y = 0, int z = 0);
std::string ToStringCodeCompact(Vec3 v);

}  // namespace Vector3Extensions
