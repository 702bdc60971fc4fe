// The ids that the game services have issued for this game. Those of the achievements are in the quest table.
#pragma once

#include "core/BuildSettings.h"

namespace SocialAchieveKeys {

inline const std::string& LEADER_STAR_TOTAL() {
    return BuildSettings::Get().starLeaderboard;
}

}  // namespace SocialAchieveKeys
