/*
 * Turns vectors into directions and text and compares or projects them, mostly by handing the
 * components on to the core helpers.
 */
#include "enginekit/space/Vector3Extension.h"

#include "core/numbers/NumericExtensions.h"
#include "core/space/QuaternionExtensions.h"
#include "core/text/VectorText.h"

namespace Zelkin::Vector3Extension {

int ToDirIndex(Vec3 v) {
    return QuaternionExtensions::NearestDirIndex(To90Y(v));
}

int ToDirIndex(Vec3 v, Vec3 towards) {
    return Vector3Extensions::ToDirIndex(v, towards);
}

Quat To90(Vec3 v) {
    // The index counts quarter turns, so an index of 2 becomes a yaw of 180 degrees.
    return engine::FromEuler({0, ToDirIndex(v) * 90, 0});
}

std::string ToStringCode(Vec3 v, std::string_view separator) {
    return VectorText::Plain({v.x, v.y, v.z}, separator);
}

std::string ToStringCode(Vec3 v, int precision, std::string_view separator) {
    return VectorText::Fixed({v.x, v.y, v.z}, precision, separator);
}

std::string ToStringCodeRound(Vec3 v, std::string_view separator) {
    return ToStringCodeRound(v, 0, 0, 0, separator);
}

std::string ToStringCodeRound(Vec3 v, int x, int y, int z, std::string_view separator) {
    return ToStringCode(ToRound(v) + Vec3(x, y, z), separator);
}

std::string ToStringCodeCompact(Vec3 v, std::string_view separator, bool zeroIsNull) {
    return VectorText::Compact({v.x, v.y, v.z}, separator, zeroIsNull);
}

float DistanceSquared(Vec3 a, Vec3 b) {
    return dot(b - a, b - a);
}

bool IsZero(Vec3 v, float threshold) {
    // The dot product is the squared length, so the default threshold of 0.001 accepts vectors up
    // to about 0.03 long.
    return dot(v, v) <= threshold;
}

bool SafeEquals(Vec3 a, Vec3 b, float threshold) {
    auto agree = [&](int axis) { return NumericExtension::SafeEquals(a[axis], b[axis], threshold); };
    return agree(0) && agree(1) && agree(2);
}

Vec3 Flattened(Vec3 v, Vec3 planeNormal) {
    // The projection below needs unit length: with a normal of length 2 it would subtract four
    // times the part along the normal.
    Vec3 normal = engine::Normalized(planeNormal);
    return v - normal * dot(v, normal);
}

bool RayIntersectionPoint(const engine::Plane& plane, const engine::Ray& ray, Vec3& intersectionPos) {
    std::optional<float> distance = plane.Cast(ray);
    // A miss overwrites the caller's value too, so only the result tells it from a hit at the
    // origin.
    intersectionPos = distance ? ray.PointAt(*distance) : Vec3(0);
    return distance.has_value();
}

}  // namespace Zelkin::Vector3Extension
