/*
 * Sorts platform type codes into kinds of account, and takes the sign-in state and the player's
 * name from the game services.
 */
#include "services/SocialControlBridge.h"

#include "StandIn.h"
#include "engine/platform/services/GameServices.h"
#include "services/SocialControl.h"

namespace SocialControlBridge {

// Codes are compared as text, so "04" is not "4"; an empty or unknown code gives Guest.
SocialServiceType GetSocialType(std::string_view pt) {
    if (pt == "2" || pt == "4" || pt == "97") return SocialServiceType::Friend;
    if (pt == "6" || pt == "7" || pt == "8" || pt == "98") return SocialServiceType::Game;
    return SocialServiceType::Guest;
}

// Has to be a code that `GetSocialType` maps to Friend.
std::string friendSocialType() {
    return "4";
}

bool isGameLoggedIn() {
    return Zelkin::SocialControl::canUse();
}

std::string userName() {
    StandIn("SocialControlBridge.userName");
    return engine::GameServices::Get().player.name;
}

void SetScore(LeaderboardType, int) {
    StandIn("SocialControlBridge.SetScore");
}

}  // namespace SocialControlBridge
