/*
 * Rounds and wraps numbers and builds rotations, with a defined answer for awkward input. The
 * conversions to whole numbers all end in `TruncateToInt`, which keeps them within an `int`.
 * Directions pass through `Normalized`, and the zero vector it gives for a very short one is what
 * `Angle`, `AngleAxis` and `LookRotation` test for.
 */
#include "engine/math/Math.h"

#include <algorithm>
#include <climits>
#include <cmath>

namespace engine {
namespace {

// Rounding noise around a full turn must read 0, not 359.9999.
float WrapAngle(double radians) {
    double degrees = glm::degrees(radians);
    if (std::abs(degrees) < 1e-4) return 0;
    return static_cast<float>(degrees < 0 ? degrees + 360 : degrees);
}

}  // namespace

int RoundToInt(double number) {
    // In the default rounding mode halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
    return TruncateToInt(std::nearbyint(number));
}

int TruncateToInt(double number) {
    // The clamp comes first, because converting a number that no `int` can hold is undefined.
    return std::isnan(number) ? 0 : static_cast<int>(std::clamp<double>(number, INT_MIN, INT_MAX));
}

int FloorToInt(double number) {
    return TruncateToInt(std::floor(number));
}

float Repeat(float number, float length) {
    float rest = number - std::floor(number / length) * length;
    // Rounding can push the rest onto `length` or below 0, and a `length` of 0 makes it NaN; these
    // read 0. In the plain case, -1 with a length of 3 gives 2.
    return rest >= 0 && rest < length ? rest : 0;
}

Vec3 Normalized(Vec3 vector) {
    float length = glm::length(vector);
    return length > 1e-5f ? vector / length : Vec3(0);
}

float Angle(Vec3 a, Vec3 b) {
    a = Normalized(a);
    b = Normalized(b);
    if (a == Vec3(0) || b == Vec3(0)) return 0;
    // `atan2` stays accurate near 0 and 180 degrees, where an arc cosine would lose digits.
    return glm::degrees(std::atan2(glm::length(glm::cross(a, b)), glm::dot(a, b)));
}

Quat FromEuler(Vec3 degrees) {
    glm::dvec3 radians = glm::radians(glm::dvec3(degrees));
    // The rightmost turn acts first: about `Forward`, then `Right`, then `Up`. `ToEuler` takes the
    // angles apart in the same order.
    return Quat(glm::angleAxis(radians.y, glm::dvec3(Up)) * glm::angleAxis(radians.x, glm::dvec3(Right)) *
                glm::angleAxis(radians.z, glm::dvec3(Forward)));
}

Vec3 ToEuler(Quat rotation) {
    glm::dmat3 axes = glm::mat3_cast(glm::normalize(glm::dquat(rotation)));
    glm::dvec3 right = axes[0], up = axes[1], forward = axes[2];
    double level = std::hypot(forward.x, forward.z);
    float pitch = WrapAngle(std::atan2(-forward.y, level));
    // Looking straight up or down, yaw and roll are the same turn: it all counts as yaw.
    if (level < 1e-5) return {pitch, WrapAngle(std::atan2(-right.z, right.x)), 0};
    return {pitch, WrapAngle(std::atan2(forward.x, forward.z)), WrapAngle(std::atan2(right.y, up.y))};
}

Quat AngleAxis(float degrees, Vec3 axis) {
    axis = Normalized(axis);
    return axis == Vec3(0) ? Quat() : glm::angleAxis(glm::radians(degrees), axis);
}

Quat LookRotation(Vec3 forward, Vec3 up) {
    forward = Normalized(forward);
    if (forward == Vec3(0)) return Quat();
    Vec3 right = Normalized(glm::cross(up, forward));
    // An `up` along `forward` leaves no direction for right, so the world's `Up` is tried, and
    // `Right` serves when `forward` lies along that as well.
    if (right == Vec3(0)) right = Normalized(glm::cross(Up, forward));
    if (right == Vec3(0)) right = Right;
    return glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward));
}

Quat Slerp(Quat a, Quat b, float t) {
    return t <= 0 ? a : t >= 1 ? b : glm::normalize(glm::slerp(a, b, t));
}

}  // namespace engine
