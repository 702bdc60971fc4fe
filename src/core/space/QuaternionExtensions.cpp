/*
 * Turns rotations into grid directions, rounded angles and short texts, mostly by way of their
 * Euler angles and the vector helpers.
 */
#include "core/space/QuaternionExtensions.h"

namespace QuaternionExtensions {

using engine::FromEuler;
using engine::ToEuler;

int NearestDirIndex(int yaw) {
    // A yaw of 350 rounds to 4, which wraps to 0. A negative yaw could give a negative index.
    return engine::RoundToInt(yaw / 90.0) % 4;
}

int ToDirIndex(Quat r) {
    return NearestDirIndex(To90Y(r));
}

int ToDirIndex(Quat r, Quat t) {
    return Vector3Extensions::ToDirIndex({r.x, r.y, r.z}, {t.x, t.y, t.z});
}

int To90Y(Quat r) {
    return Vector3Extensions::To90Y(ToEuler(r));
}

Quat To90(Quat r) {
    return FromEuler({0, ToDirIndex(r) * 90, 0});
}

Quat ToRound(Quat r) {
    return FromEuler(Vector3Extensions::ToRound(ToEuler(r)));
}

Quat ToQuaternion(Quat r, COORDINATE_SYSTEM type) {
    // With other types the rotation is returned as it came.
    bool converts = type == COORDINATE_SYSTEM::toZelkin || type == COORDINATE_SYSTEM::toNormal;
    return converts ? Vector3Extensions::ToQuaternion(ToEuler(r), type) : r;
}

std::string ToStringCodeCompact(Quat r) {
    // Made positive first, so that a turn of −90 is written as 270 and can shorten to "3".
    std::string text = Vector3Extensions::ToStringCodeCompact(Vector3Extensions::ToPositive(ToEuler(r)));
    if (text == ",90.00001,") return "1";
    if (text == ",180,") return "2";
    return text == ",270," ? "3" : text;
}

}  // namespace QuaternionExtensions
