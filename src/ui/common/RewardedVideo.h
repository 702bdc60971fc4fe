// A rewarded video from the tap to the server's answer, behind the block screen and the video's overlay.
#pragma once

#include "Common.h"
#include "model/enums/Economy.h"
#include "model/enums/Screens.h"
#include "services/ads/AdRewardVideoUtil.h"

#include <optional>
#include <string>

struct RewardedVideo {
    using Location = AdRewardVideoUtil::AdRewardVideoLocation;

    /// One that is not watched to its end opens the ad error, and calls neither. The screen is free again before they
    /// are called, and the reward is claimed even when their owner has gone.
    void Watch(Delegate<void(const Dict& reply)> onGranted, Action onRefused = {}) const;

    Location location;
    TYPE_AD_SCENE scene;
    std::optional<int> pcode = {};  // what the scene's reward is for
    std::string detail = {};        // tells places of one location apart: "reward_advC"
};
