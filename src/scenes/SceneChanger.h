// The only way in which the game changes scenes. So far there is none to change to.
#pragma once

#include "StandIn.h"

namespace SceneChanger {

inline void ChangeToSplash() {
    StandIn("SceneChanger.ChangeToSplash");
}

inline void ChangeToTitle() {
    StandIn("SceneChanger.ChangeToTitle");
}

}  // namespace SceneChanger
