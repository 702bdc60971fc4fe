// The game's door to platform accounts, friends and leaderboards. So far it only knows the platforms' codes.
#pragma once

#include "engine/base/Enum.h"

#include <string>
#include <string_view>

enum class LeaderboardType { StarTotalNum };

namespace SocialControlBridge {

NAMED_ENUM(SocialServiceType, Guest = 1, Game, Friend);

/// From a platform type code.
SocialServiceType GetSocialType(std::string_view pt);
/// The platform type code of friends.
std::string friendSocialType();

bool isGameLoggedIn();
/// At the game services.
std::string userName();

void SetScore(LeaderboardType type, int score);

}  // namespace SocialControlBridge
