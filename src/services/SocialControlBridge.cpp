#include "services/SocialControlBridge.h"

#include "StandIn.h"

namespace SocialControlBridge {

SocialServiceType GetSocialType(std::string_view pt) {
    if (pt == "2" || pt == "4" || pt == "97") return SocialServiceType::Friend;
    if (pt == "6" || pt == "7" || pt == "8" || pt == "98") return SocialServiceType::Game;
    return SocialServiceType::Guest;
}

std::string friendSocialType() {
    return "4";
}

void SetScore(LeaderboardType, int) {
    StandIn("SocialControlBridge.SetScore");
}

}  // namespace SocialControlBridge
