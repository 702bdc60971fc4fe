/*
 * Passes achievement progress to the game services, but only when signed in and with a non-empty
 * id; otherwise the callback gets false at once.
 */
#include "services/SocialControl.h"

#include "engine/platform/services/GameServices.h"

namespace Zelkin::SocialControl {

bool canUse() {
    return engine::GameServices::Get().isSignedIn();
}

void SetAchievement(const std::string& id, float current, engine::Delegate<void(bool)> callback) {
    if (!canUse() || id.empty()) return callback(false);
    engine::GameServices::Get().AdvanceAchievement(id, current, 1, callback);
}

}  // namespace Zelkin::SocialControl
