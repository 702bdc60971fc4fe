// The library's door to the game services. So far it only reports achievements.
#pragma once

#include "engine/base/Delegate.h"

#include <string>

namespace Zelkin::SocialControl {

/// Set up and signed in.
bool canUse();

void SetAchievement(const std::string& id, float current, engine::Delegate<void(bool)> callback);

}  // namespace Zelkin::SocialControl
