// Hands the interface that outlives a scene to the next scene's root. So far there is none to hand on.
#pragma once

#include "StandIn.h"

namespace UIRootManager {

inline void Init() {
    StandIn("UIRootManager.Init");
}

}  // namespace UIRootManager
