// What the graphics quality allows the things on a track to show.
#pragma once

#include "Common.h"
#include "core/numbers/MathUtil.h"
#include "engine/object/Object.h"
#include "model/settings/UserStorage.h"

#include <vector>

namespace Quality {

/// Whether it is that one of `UserStorage`'s four levels, give or take a slider's rounding.
inline bool Is(float quality, float level) {
    return Zelkin::MathUtil::IsSame(quality, level, 0.01f);
}

inline bool IsHigh(float quality) {
    return Is(quality, UserStorage::QUALITY_HIGH);
}

inline bool IsAtLeastNormal(float quality) {
    return quality >= UserStorage::QUALITY_NORMAL;
}

/// A shadow that is a plain dark patch, not a projection.
inline bool IsTextureShadow(const Object& object) {
    return object.name.find("PF_Shadow") != std::string::npos;
}

/// Passes over those that are gone.
inline void Show(const std::vector<Ref<Object>>& objects, bool shown) {
    for (const Ref<Object>& each : objects) {
        if (each) each->SetActive(shown);
    }
}

}  // namespace Quality
