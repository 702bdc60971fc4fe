// The game's door to the platform's game services, over `Zelkin::SocialControl`. Every callback may be empty.
#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Enum.h"

#include <string>
#include <string_view>
#include <vector>

enum class LeaderboardType { StarTotalNum };

namespace SocialControlBridge {

NAMED_ENUM(SocialServiceType, Guest = 1, Game, Friend);

using OnResult = engine::Delegate<void(bool success)>;

/// From a platform type code.
SocialServiceType GetSocialType(std::string_view pt);
/// The platform type code of friends.
std::string friendSocialType();

bool isGameLoggedIn();
std::string userId();
std::string userName();

/// Brings what every request says about the device and the player up to date.
void UpdateReqParams();
// These do so before they answer.
void Login(OnResult callback);
void Logout(OnResult callback);
void LoginOrLogout(OnResult callback);

// Signed out, these report nothing.
/// Of those among the newly cleared quests that are achievements too.
void UpdateAchievements(const std::vector<std::string>& ids);
void UpdateAchievement(const std::string& achievementID, int prevStep, int currStep, int totalStep,
                       OnResult onComplete);
void SetScore(LeaderboardType leaderboardType, int score);

// These sign in first when they have to.
void ShowAchievements(OnResult onComplete);
void ShowLeaderboard(OnResult onComplete);

}  // namespace SocialControlBridge
