// The progress of the platform's achievements. So far none is kept.
#pragma once

#include "StandIn.h"

namespace Zelkin::Achievement::AchieveStore {

inline constexpr char StoreKey[] = "_ACHIEVE_STORE";

inline void Load() {
    StandIn("AchieveStore.Load");
}

}  // namespace Zelkin::Achievement::AchieveStore
