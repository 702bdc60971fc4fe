// Vectors and rotations. Space is left-handed with y up and +z forward; angles are degrees; floats have 32 bits.
// The types are glm's, and so are dot, cross, length, distance and mix. Here is what glm lacks or does differently.
#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;  // made with no arguments, it does not rotate
using Mat4 = glm::mat4;

inline constexpr Vec3 Right{1, 0, 0};
inline constexpr Vec3 Up{0, 1, 0};
inline constexpr Vec3 Forward{0, 0, 1};

/// To the nearest whole number, halves to even. What does not fit becomes the nearest int, NaN becomes 0.
int RoundToInt(double number);
/// Towards zero, with the same care.
int TruncateToInt(double number);
/// Downwards.
int FloorToInt(double number);

/// NaN, the share that 0 is of 0, becomes 0.
inline float Clamp01(float number) {
    return number > 0 ? glm::min(number, 1.f) : 0;
}

/// From `a` to `b`; `t` is held to 0..1 and the ends are exact.
template <class T>
T Lerp(const T& a, const T& b, float t) {
    return t <= 0 ? a : t >= 1 ? b : a + (b - a) * t;
}

/// Into [0, length).
float Repeat(float number, float length);

inline Vec3 WithX(Vec3 vector, float x) {
    return {x, vector.y, vector.z};
}
inline Vec3 WithY(Vec3 vector, float y) {
    return {vector.x, y, vector.z};
}
inline Vec3 WithZ(Vec3 vector, float z) {
    return {vector.x, vector.y, z};
}

/// Of length 1, or zero for a vector too short to have a direction.
Vec3 Normalized(Vec3 vector);

/// Unsigned, 0 to 180; 0 when a vector has no direction.
float Angle(Vec3 a, Vec3 b);

/// Turns about z, then x, then y. Yaw 90 takes +z to +x; a positive x takes +z downwards.
Quat FromEuler(Vec3 degrees);
/// Each angle in [0, 360).
Vec3 ToEuler(Quat rotation);

Quat AngleAxis(float degrees, Vec3 axis);
/// Takes +z to `forward`, with +y as near to `up` as can be. No rotation for a zero vector.
Quat LookRotation(Vec3 forward, Vec3 up = Up);
/// Along the shorter arc; `t` is held to 0..1.
Quat Slerp(Quat a, Quat b, float t);

}  // namespace engine
