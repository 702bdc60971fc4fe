/*
 * Keeps one connection to the game services per session and runs the sign-in over it. `Login`
 * stores its callback, starts a timer and requests the advertising identifier before it signs in.
 * The time-out and the services' answer both end in `OnAuthenticate`, which refreshes the state,
 * writes the preferences and calls back. Scores, achievements and profiles are asked for only when
 * `canUse()` is true. Loaded profiles stay in a map, from which the rows of a leaderboard get
 * their names.
 */
#include "services/social/SocialControl.h"

#include "core/ciphers/ConvertUtil.h"
#include "enginekit/device/DeviceUtil.h"
#include "enginekit/tasks/TaskUtil.h"
#include "storage/EncryptedPrefs.h"

namespace Zelkin::SocialControl {
namespace {

using engine::GameServices;

constexpr float LoginTimeout = 13;  // real seconds

struct LoginHandle {
    std::string sceneName;
    Action onStartLogin;
    OnResult onFinishLogin;
};

// Starts the services on first use. `isInitialized` turns true only when they report back, while
// `isLoggedIn` is read right away, so `canUse()` can be false for a player who is signed in.
struct Connection {
    Connection() {
        GameServices::Get().Start([this] { isInitialized = true; });
    }

    bool isHandleInScene() const { return handle.sceneName == navigationScene; }

    bool isInitialized = false;
    bool isLoggedIn = GameServices::Get().isSignedIn();
    Task checkTimeout;
    OnResult onLoginCallback;
    LoginHandle handle;
    std::string navigationScene;
    std::map<std::string, Profile> userProfiles;
};

Connection& connection() {
    return engine::PerSession<Connection>();
}

// Runs for the time-out and for the services' answer, so one sign-in can pass here twice. A late
// answer still updates the state and the preferences, but finds the callback already taken, unless
// another `Login` has set one.
void OnAuthenticate(bool success) {
    Connection& self = connection();
    self.checkTimeout.Stop();
    UpdateLoginState();
    EncryptedPrefs::SetInt(SOCIAL_LOGGED_IN, self.isLoggedIn ? 1 : 0);
    // Goes 0, 1, 2 and stays at 2. `isFirstLogin()` is true at 1: from the first answer, its
    // callbacks included, until the second.
    const int answers = EncryptedPrefs::GetInt(SOCIAL_FIRST_LOGIN);
    if (answers <= 1) EncryptedPrefs::SetInt(SOCIAL_FIRST_LOGIN, answers + 1);

    const bool result = self.isLoggedIn && success;
    if (self.isHandleInScene()) self.handle.onFinishLogin(result);
    // The handle and the stored callback are emptied before the caller's callback runs, so that it
    // can register a handle or start another sign-in without losing either.
    ClearLoginHandle();
    std::exchange(self.onLoginCallback, {})(result);
}

std::optional<Profile> KnownProfile(const std::string& uid) {
    auto found = connection().userProfiles.find(uid);
    return found == connection().userProfiles.end() ? std::nullopt : std::optional(found->second);
}

void LearnProfiles(std::vector<std::string> uids, Action then) {
    GameServices::Get().LoadProfiles(std::move(uids), [then](const std::vector<Profile>& profiles) {
        for (const Profile& profile : profiles) connection().userProfiles[profile.id] = profile;
        then();
    });
}

UserRank RankOf(const Score& score) {
    const Profile profile = KnownProfile(score.playerId).value_or(Profile{.name = score.playerId});
    return {score.playerId, profile.name, profile.picture, score.rank, int(score.value), profile.isFriend};
}

void ShowScreen(Action show, OnResult callback) {
    const auto finish = [show, callback](bool success) {
        if (success) show();
        callback(success);
    };
    canUse() ? finish(true) : Login(finish);
}

}  // namespace

bool isFirstAccess() {
    return EncryptedPrefs::GetInt(SOCIAL_ACCESSED) != 1;
}

bool isLogInSuccessed() {
    return EncryptedPrefs::GetInt(SOCIAL_LOGGED_IN) == 1;
}

bool isFirstLogin() {
    return EncryptedPrefs::GetInt(SOCIAL_FIRST_LOGIN) == 1;
}

bool canUse() {
    return connection().isInitialized && connection().isLoggedIn;
}

std::string type() {
    return canUse() ? "7" : "99";
}

std::string userId() {
    const std::string& id = GameServices::Get().player.id;
    return canUse() && !id.empty() ? id : DeviceUtil::GetAdvertisingIdentifier();
}

std::string userName() {
    const std::string& name = GameServices::Get().player.name;
    return canUse() && !name.empty() ? name : ConvertUtil::CreateNick(userId());
}

void RegistLoginHandle(Action onStartLogin, OnResult onFinishLogin) {
    connection().handle = {connection().navigationScene, onStartLogin, onFinishLogin};
}

void ClearLoginHandle() {
    connection().handle = {};
}

void SetNavigationScene(std::string name) {
    connection().navigationScene = std::move(name);
}

// A failed sign-in or a `Logout` leaves 0 in the preference, so later calls without `forceRetry`
// do not sign in; they only hand the present state to the callback.
void Check(OnResult callback, bool forceRetry) {
    if (isFirstAccess()) {
        EncryptedPrefs::SetInt(SOCIAL_ACCESSED, 1);
    } else if (!isLogInSuccessed() && !forceRetry) {
        ClearLoginHandle();
        return callback(connection().isLoggedIn);
    }
    Login(callback);
}

void Login(OnResult callback, bool ignoreTimeout) {
    Connection& self = connection();
    if (self.isLoggedIn) {
        // No sign-in takes place, so the handle is dropped without either of its callbacks being
        // called.
        ClearLoginHandle();
        return callback(true);
    }
    self.onLoginCallback = callback;  // already now: the time-out also covers the wait for the identifier
    // The timer of an earlier call must not cut this one short, above all with `ignoreTimeout`,
    // where no new one is set.
    self.checkTimeout.Stop();
    if (!ignoreTimeout) {
        self.checkTimeout = TaskUtil::DelayCall(
            LoginTimeout, [] { OnAuthenticate(false); }, /*realtime=*/true);
    }
    if (self.isHandleInScene()) self.handle.onStartLogin();
    DeviceUtil::RequestAdvertisingIdentifier([](const std::string&) { GameServices::Get().SignIn(OnAuthenticate); });
}

void Logout(OnResult callback) {
    EncryptedPrefs::SetInt(SOCIAL_LOGGED_IN, 0);
    GameServices::Get().SignOut();
    connection().isLoggedIn = false;
    callback(true);
}

void UpdateLoginState() {
    connection().isLoggedIn = GameServices::Get().isSignedIn();
}

void LoadProfile(const std::string& uid, Delegate<void(const std::optional<Profile>&)> callback) {
    // Looks the profile up when it is called, so after a load that did not bring this player the
    // answer is still none.
    const auto answer = [uid, callback] { callback(KnownProfile(uid)); };
    KnownProfile(uid) || !canUse() ? answer() : LearnProfiles({uid}, answer);
}

void SetScore(const std::string& id, int score, OnResult callback) {
    if (!canUse() || id.empty()) return callback(false);
    GameServices::Get().SubmitScore(id, score, callback);
}

void LoadScores(const std::string& id, Delegate<void(const std::vector<Score>&)> callback) {
    if (!canUse() || id.empty()) return callback({});
    GameServices::Get().LoadScores(id, [callback](const std::vector<Score>& scores) {
        std::vector<std::string> strangers;
        for (const Score& score : scores) {
            if (!KnownProfile(score.playerId)) strangers.push_back(score.playerId);
        }
        // The profiles are loaded before the scores are handed on, so that `RankOf` finds them.
        // With A known and scores of A and B, only B is asked for.
        LearnProfiles(strangers, [callback, scores] { callback(scores); });
    });
}

void LoadScores(const std::string& id, Delegate<void(const std::vector<UserRank>&)> callback) {
    // The type of the lambda's parameter selects the other overload, so this does not call itself.
    LoadScores(id, [callback](const std::vector<Score>& scores) {
        std::vector<UserRank> ranks;
        for (const Score& score : scores) ranks.push_back(RankOf(score));
        callback(ranks);
    });
}

void LoadScores(const std::string&, int, int, OnPage callback) {
    callback(std::nullopt);
}

void SetAchievement(const std::string& id, float current, OnResult callback) {
    if (!canUse() || id.empty()) return callback(false);
    GameServices::Get().AdvanceAchievement(id, current, 1, callback);
}

void ShowLeaderboard(OnResult callback) {
    ShowScreen([] { GameServices::Get().ShowLeaderboard(); }, callback);
}

void ShowAchievements(OnResult callback) {
    ShowScreen([] { GameServices::Get().ShowAchievements(); }, callback);
}

}  // namespace Zelkin::SocialControl
