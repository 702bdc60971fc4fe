// Shows a rewarded video. The caller blocks the screen if it needs to, and asks the server for the reward on success.
#pragma once

#include "Common.h"

#include <string>

namespace AdRewardVideoUtil {

NAMED_ENUM(AdRewardVideoLocation, key1, key2, key3, ready, revive, retryCrazy, reward, cubeshop, packshop, spin,
           tournament);

/// Fails at once while ads are not available. The answer may come after the caller's panel has gone, and one that
/// belongs to the panel would be skipped: take overlays and block screens down in a callback without an owner.
void Show(const std::string& location, Delegate<void(bool success)> onComplete);

inline void Show(AdRewardVideoLocation location, Delegate<void(bool success)> onComplete) {
    Show(engine::EnumName(location), onComplete);
}

}  // namespace AdRewardVideoUtil
