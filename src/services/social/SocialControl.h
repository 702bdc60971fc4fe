// The library's door to the platform's game services: signing in, leaderboards, achievements and profiles. The first
// call starts the services. Every callback may be empty. The game goes through `SocialControlBridge`.
#pragma once

#include "engine/platform/services/GameServices.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Zelkin::SocialControl {

using Profile = engine::GameServices::Profile;
using Score = engine::GameServices::Score;
using OnResult = engine::Delegate<void(bool success)>;

/// A row of a leaderboard.
struct UserRank {
    std::string uid, name;
    std::shared_ptr<engine::Texture> image;
    int rank = 0;
    int score = 0;
    bool isFriend = false;
};

/// A page of one.
struct UserRanks {
    std::vector<UserRank> ranks;
    std::optional<UserRank> me;
    unsigned total = 0;
};
using OnPage = engine::Delegate<void(const std::optional<UserRanks>&)>;

// Guarded preferences, which travel with the cloud save.
inline constexpr char SOCIAL_ACCESSED[] = "_SOCIAL_ACCESSED";
inline constexpr char SOCIAL_LOGGED_IN[] = "_SOCIAL_LOGGED_IN";
inline constexpr char SOCIAL_FIRST_LOGIN[] = "_SOCIAL_FIRST_LOGIN";  // counts the answers to a sign-in, up to 2

bool isFirstAccess();
bool isLogInSuccessed();
bool isFirstLogin();

/// Started and signed in.
bool canUse();
/// The platform type code.
std::string type();
// Signed out, these two come from the advertising identifier.
std::string userId();
std::string userName();

/// The two hear of the next sign-in, unless the navigation has gone to another scene by then.
void RegistLoginHandle(engine::Action onStartLogin, OnResult onFinishLogin);
void ClearLoginHandle();
/// For the library's navigation to set. Its scene counts as "" while there is none.
void SetNavigationScene(std::string name);

/// Signs in at the first access ever, and later when the last sign-in succeeded.
void Check(OnResult callback, bool forceRetry = false);
/// Fails after 13 s, though the player may still get signed in. A second call takes over: the first hears nothing.
void Login(OnResult callback, bool ignoreTimeout = false);
void Logout(OnResult callback);
void UpdateLoginState();

// Signed out, or without an id, these answer false or nothing at once.
void LoadProfile(const std::string& uid, engine::Delegate<void(const std::optional<Profile>&)> callback);
void SetScore(const std::string& id, int score, OnResult callback = {});
void LoadScores(const std::string& id, engine::Delegate<void(const std::vector<Score>&)> callback);
void LoadScores(const std::string& id, engine::Delegate<void(const std::vector<UserRank>&)> callback);
/// The services have no pages: always none.
void LoadScores(const std::string& id, int rankFrom, int rankLength, OnPage callback);
/// Against a goal of 1.
void SetAchievement(const std::string& id, float current, OnResult callback);

// These sign in first when they have to.
void ShowLeaderboard(OnResult callback);
void ShowAchievements(OnResult callback);

}  // namespace Zelkin::SocialControl
