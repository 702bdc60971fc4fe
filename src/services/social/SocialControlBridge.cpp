/*
 * Joins the game's own data to `SocialControl`: cleared quests become achievements, the star total
 * a leaderboard score, and the sign-in state goes into the default request parameters. Signing in
 * and out pass through `AfterUpdatingRequests`, so those parameters are renewed before the caller
 * hears the result. Whether the player is signed in is asked of `SocialControl` each time and not
 * kept here.
 */
#include "services/social/SocialControlBridge.h"

#include "core/time/TimeUtil.h"
#include "enginekit/device/DeviceUtil.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DQuest.h"
#include "model/settings/UserStorage.h"
#include "services/social/SocialAchieveKeys.h"
#include "services/social/SocialControl.h"
#include "storage/tables/Tables.h"

#include <strings.h>

namespace SocialControlBridge {
namespace {

namespace DeviceUtil = Zelkin::DeviceUtil;
namespace SocialControl = Zelkin::SocialControl;

OnResult AfterUpdatingRequests(OnResult callback) {
    return [callback](bool success) {
        UpdateReqParams();
        callback(success);
    };
}

// Signs in through the `Login` of this namespace instead of leaving it to `show`, so that the
// request parameters are renewed too. The result is ignored, as `show` checks for itself and
// reports its own.
void ShowSignedIn(void (*show)(OnResult), OnResult onComplete) {
    isGameLoggedIn() ? show(onComplete) : Login([show, onComplete](bool) { show(onComplete); });
}

}  // namespace

// Whatever is not listed is a guest: of the codes that `SocialControl::type()` gives, "7" becomes
// `Game` and "99" `Guest`.
SocialServiceType GetSocialType(std::string_view pt) {
    if (pt == "2" || pt == "4" || pt == "97") return SocialServiceType::Friend;
    if (pt == "6" || pt == "7" || pt == "8" || pt == "98") return SocialServiceType::Game;
    return SocialServiceType::Guest;
}

std::string friendSocialType() {
    return "4";
}

bool isGameLoggedIn() {
    return SocialControl::canUse();
}

std::string userId() {
    return SocialControl::userId();
}

std::string userName() {
    const std::string name = SocialControl::userName();
    return strcasecmp(name.c_str(), "UNINITIALIZED") == 0 ? "ME" : name;
}

void UpdateReqParams() {
    using Param = DRequestDefaultParam;
    Param::USER_TYPE = Param::DEVICE = "";
    Param::OS = DeviceUtil::GetDeviceType();
    Param::MARKET = G.marketId;
    Param::COUNTRY = DeviceUtil::GetCountryCode();
    Param::LANGUAGE = DeviceUtil::GetLanguageCode();
    Param::TZ_OFFSET = TimeUtil::GetTimeZoneOffset();
    Param::TZ_ID = DeviceUtil::GetTimeZoneId();

    const bool isSignedIn = isGameLoggedIn();
    UserStorage::Social::guestConnected.Set(true);
    UserStorage::Social::gameConnected.Set(isSignedIn);
    Param::PF_DEVICE_TYPE = "5";
    Param::PF_DEVICE_ID = Param::AD_ID;
    if (!isSignedIn) Param::PF_GAME_TYPE = Param::PF_GAME_ID = "";
    Param::PF_FRIEND_TYPE = Param::PF_FRIEND_ID = "";
    // These two copy one of the pairs above, so they have to come after them. Signed out they
    // become "5" and `AD_ID`.
    Param::PF_TYPE = isSignedIn ? Param::PF_GAME_TYPE : Param::PF_DEVICE_TYPE;
    Param::PF_ID = isSignedIn ? Param::PF_GAME_ID : Param::PF_DEVICE_ID;
    DRequestParam::defaultParam.isDirty = true;
}

void Login(OnResult callback) {
    SocialControl::Login(AfterUpdatingRequests(callback));
}

void Logout(OnResult callback) {
    SocialControl::Logout(AfterUpdatingRequests(callback));
}

void LoginOrLogout(OnResult callback) {
    isGameLoggedIn() ? Logout(callback) : Login(callback);
}

void UpdateAchievements(const std::vector<std::string>& ids) {
    if (!isGameLoggedIn()) return;
    std::vector<DQuest> quests;
    for (const std::string& id : ids) quests.emplace_back(Value(id).AsInt(), TYPE_QUEST_STATUS::clear);
    // Has to come before the loop, which goes by `qid`; a quest without one is skipped.
    TableQuest::instance().InjectInfo(quests);
    for (const DQuest& quest : quests) {
        if (!quest.qid.empty()) UpdateAchievement(quest.qid, 0, 100, 0, {});
    }
}

// Signed out this reports success, where `SocialControl::SetAchievement` would report failure. Of
// the three steps only `currStep` is passed on.
void UpdateAchievement(const std::string& achievementID, int, int currStep, int, OnResult onComplete) {
    isGameLoggedIn() ? SocialControl::SetAchievement(achievementID, float(currStep), onComplete) : onComplete(true);
}

void SetScore(LeaderboardType leaderboardType, int score) {
    if (leaderboardType != LeaderboardType::StarTotalNum) return;
    // Signed out, or without a leaderboard id in the build settings, `SocialControl` drops the
    // score.
    SocialControl::SetScore(SocialAchieveKeys::LEADER_STAR_TOTAL(), score);
}

void ShowAchievements(OnResult onComplete) {
    ShowSignedIn(SocialControl::ShowAchievements, onComplete);
}

void ShowLeaderboard(OnResult onComplete) {
    ShowSignedIn(SocialControl::ShowLeaderboard, onComplete);
}

}  // namespace SocialControlBridge
