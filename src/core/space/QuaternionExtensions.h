// Rotations on the track's grid; Vector3Extensions.h explains the four directions.
#pragma once

#include "core/space/Vector3Extensions.h"

namespace QuaternionExtensions {

/// The direction nearest to a yaw in whole degrees; half-way between two, the even one.
int NearestDirIndex(int yaw);

/// The nearest direction.
int ToDirIndex(Quat r);
/// The grid step between the x and z components of the two quaternions, not between angles.
int ToDirIndex(Quat r, Quat t);
/// The yaw in whole degrees, 0 to 359.
int To90Y(Quat r);
/// The rotation of `ToDirIndex(r)`.
Quat To90(Quat r);
/// To whole degrees.
Quat ToRound(Quat r);
Quat ToQuaternion(Quat r, COORDINATE_SYSTEM type);

/// The compact text of the Euler angles; "1", "2" or "3" for plain quarter turns.
std::string ToStringCodeCompact(Quat r);

}  // namespace QuaternionExtensions
