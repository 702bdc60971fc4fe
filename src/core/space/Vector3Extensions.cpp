/*
 * Turns yaws and grid steps into direction indices, rotations and short texts. A yaw goes through
 * `To90Y`, which brings it into one turn before the division by 90 that numbers its quarter. The
 * texts are written by `VectorText`.
 */
#include "core/space/Vector3Extensions.h"

#include "core/text/VectorText.h"

#include <cmath>

namespace Vector3Extensions {

int ToDirIndex(Vec3 v) {
    return To90Y(v) / 90;
}

int ToDirIndex(Vec3 v, Vec3 t) {
    // On a shared x, a step from z 5 to z 3 gives 0, so index 0 runs towards lower z.
    if (v.x == t.x) return v.z > t.z ? 0 : 2;
    if (v.z == t.z) return v.x > t.x ? 1 : 3;
    return -1;
}

int To90Y(Vec3 v) {
    // Two turns are added so that yaws down to −720 leave no negative remainder: −90 becomes 630,
    // then 270. The 64-bit constant keeps the sum from overflowing.
    return static_cast<int>((engine::RoundToInt(v.y) + std::int64_t{720}) % 360);
}

Quat To90(Vec3 v) {
    return engine::FromEuler({0, ToDirIndex(v) * 90, 0});
}

Vec3 ToPositive(Vec3 v) {
    auto positive = [](float angle) { return std::fmod(angle + 720, 360.f); };
    return {positive(v.x), positive(v.y), positive(v.z)};
}

Vec3 ToRound(Vec3 v) {
    return {std::nearbyint(v.x), std::nearbyint(v.y), std::nearbyint(v.z)};
}

Vec3 LookRotationY(Vec3 pos, Vec3 rot, Vec3 lookPos) {
    return {rot.x, engine::ToEuler(engine::LookRotation(pos - lookPos)).y, rot.z};
}

Quat ToQuaternion(Vec3 v, COORDINATE_SYSTEM type) {
    // The two conversions undo each other: (10, 30, 0) goes to (−10, 210, 0) and back.
    if (type == COORDINATE_SYSTEM::toZelkin) v = {-v.x, v.y + 180, v.z};
    if (type == COORDINATE_SYSTEM::toNormal) v = {-v.x, v.y - 180, v.z};
    return engine::FromEuler(v);
}

std::string ToStringCode(Vec3 v) {
    return VectorText::Plain({v.x, v.y, v.z});
}

std::string ToStringCode(Vec3 v, int precision) {
    return VectorText::Fixed({v.x, v.y, v.z}, precision);
}

std::string ToStringCodeRound(Vec3 v, int x, int y, int z) {
    return ToStringCode(ToRound(v) + Vec3(x, y, z));
}

std::string ToStringCodeCompact(Vec3 v) {
    return VectorText::Compact({v.x, v.y, v.z});
}

}  // namespace Vector3Extensions
