// The helpers of Vector3Extension.h for vectors in the plane.
#pragma once

#include "core/text/VectorText.h"
#include "enginekit/space/Vector3Extension.h"

namespace Zelkin::Vector2Extension {

inline Vec3 WithZ(Vec2 v, float z) {
    return {v, z};
}
inline Vec3 XY(Vec2 v, float z = 0) {
    return {v, z};
}
/// A point on the ground.
inline Vec3 XZ(Vec2 v, float y = 0) {
    // The second coordinate becomes the depth and y the height: (3, 4) with y = 1 gives (3, 1, 4).
    return {v.x, y, v.y};
}

// Like the other helpers that go through XY, it lends the vector a z of 0 and leaves the work to
// the version for three coordinates.
inline int To90Y(Vec2 v) {
    return Vector3Extension::To90Y(XY(v));
}
inline Vec2 ToPositive(Vec2 v) {
    // The result has three coordinates; turning it into the returned Vec2 drops the z.
    return Vector3Extension::ToPositive(XY(v));
}
inline Vec2 ToRound(Vec2 v) {
    return Vector3Extension::ToRound(XY(v));
}
inline Vec2 ToIntVector2(Vec2 v) {
    // The numbers are whole, but the type is still Vec2 and not one of integers.
    return ToRound(v);
}
inline Quat ToQuaternion(Vec2 v, COORDINATE_SYSTEM type = COORDINATE_SYSTEM::normal) {
    return Vector3Extension::ToQuaternion(XY(v), type);
}

inline std::string ToStringCode(Vec2 v, std::string_view separator = ",") {
    return VectorText::Plain({v.x, v.y}, separator);
}
inline std::string ToStringCode(Vec2 v, int precision, std::string_view separator = ",") {
    return VectorText::Fixed({v.x, v.y}, precision, separator);
}
inline std::string ToStringCodeRound(Vec2 v, int x, int y, std::string_view separator = ",") {
    // The offset is added after rounding: (1.2, 3.9) becomes (1, 4), and with x = 1 and y = -1 the
    // text is made from (2, 3).
    return ToStringCode(ToRound(v) + Vec2(x, y), separator);
}
inline std::string ToStringCodeRound(Vec2 v, std::string_view separator = ",") {
    return ToStringCodeRound(v, 0, 0, separator);
}
inline std::string ToStringCodeCompact(Vec2 v, std::string_view separator = ",", bool zeroIsNull = true) {
    return VectorText::Compact({v.x, v.y}, separator, zeroIsNull);
}

inline float DistanceSquared(Vec2 a, Vec2 b) {
    // Both points get z = 0, so depth adds nothing: (1, 2) and (4, 6) give 9 + 16 = 25.
    return Vector3Extension::DistanceSquared(XY(a), XY(b));
}
inline bool IsZero(Vec2 v) {
    return Vector3Extension::IsZero(XY(v));
}
inline bool SafeEquals(Vec2 a, Vec2 b, float threshold = 0.001f) {
    return Vector3Extension::SafeEquals(XY(a), XY(b), threshold);
}

}  // namespace Zelkin::Vector2Extension
