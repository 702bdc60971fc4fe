// What the graphics quality allows an obstacle to show.
#pragma once

#include "Common.h"
#include "core/numbers/MathUtil.h"
#include "engine/object/Object.h"
#include "model/settings/UserStorage.h"

namespace Quality {

inline bool IsHigh(float quality) {
    return Zelkin::MathUtil::IsSame(quality, UserStorage::QUALITY_HIGH, 0.01f);
}

inline bool IsAtLeastNormal(float quality) {
    return quality >= UserStorage::QUALITY_NORMAL;
}

/// A shadow that is a plain dark patch, not a projection.
inline bool IsTextureShadow(const Object& object) {
    return object.name.find("PF_Shadow") != std::string::npos;
}

}  // namespace Quality
