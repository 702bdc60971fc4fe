/*
 * Signs the player in against the game server and deletes the account on logout. Requests keep the
 * caller's callback in a member and answer from their completion or error method. Login either
 * opens the panel of a blocked account or runs on through the account request, the friends and the
 * profile picture to Login_Final, the one place that sets isLoggedIn_. The loading popup goes up
 * when a request is sent and comes down before the caller hears the answer.
 */
#include "flow/login/GSLoginLocal.h"

#include "core/text/Localization2.h"
#include "engine/base/Session.h"
#include "engine/platform/Preferences.h"
#include "flow/downloads/GameDownloads.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DFriend.h"
#include "model/records/DUserMe.h"
#include "model/records/Reading.h"
#include "model/settings/UserStorage.h"
#include "panels/system/account/PanelAccountState.h"
#include "services/analytics/AnalyticControl.h"
#include "storage/PersistentAssetProvider.h"
#include "ui/PopupControl.h"

using GSLogin::LoginStatus;
using PopupControl::ToggleMiniLoadingPopup;

namespace {

// Stands in for the account id when CheckAccounts found none. AccountRequest sends it as "aid" and
// also takes it as the sign to add "car".
constexpr int NoAccount = -1;
constexpr double PictureTimeLimit = 10;  // real seconds: a download that fails for want of a network never answers

// Ties a status letter to the panel that explains it and to the answer that Login gives once that
// panel reports back.
struct AccountState {
    std::string_view status;
    TYPE_POPUP panel;
    LoginStatus answer;
};

// "P" and "E" open different panels but give the same answer. "N" has no row because Login lets it
// through before the table is searched.
constexpr AccountState AccountStates[] = {
    {"U", TYPE_POPUP::loginUnregist, LoginStatus::UnregistCancel},
    {"S", TYPE_POPUP::loginSleep, LoginStatus::SleepCancel},
    {"B", TYPE_POPUP::loginBan, LoginStatus::BanEnd},
    {"P", TYPE_POPUP::loginSanctionP, LoginStatus::SanctionEnd},
    {"E", TYPE_POPUP::loginSanctionE, LoginStatus::SanctionEnd},
};

void LogFailure(std::string_view step, TYPE_ERROR_MSG error) {
    Log::Error("[GSLoginLocal] {}:: {}", step, engine::EnumName(error));
}

// Writes to the log only; the choice itself is made in CheckAccounts_Complete, which takes the
// first account. Of five accounts, the loop logs numbers 0 to 2.
void LogChoice(const std::vector<DAccount>& accounts) {
    const auto isOurs = [](const DAccount& each) { return std::to_string(each.uid) == UserStorage::User::userId(); };
    auto ours = std::ranges::find_if(accounts, isOurs);
    if (ours != accounts.end() && ours->isConnected()) Log::Info("CUR={}", ours->ToString());
    for (size_t i = 0; i < std::min<size_t>(accounts.size(), 3); ++i) {
        Log::Info("[PLIMBO::GSLoginLocal] ++ CheckAccounts_Complete:: 선택 / account[{}]={}", i,
                  accounts[i].ToString());
    }
}

// Gathers what the server needs to open or create an account from the stored settings.
DRequestParam AccountRequest(int aid) {
    using namespace UserStorage;
    DRequestParam rp;
    rp.Add("ps", DRequestDefaultParam::PLATFORMS());
    rp.Add("aid", aid);
    rp.Add("name", User::name());
    rp.Add("face", engine::EscapeUrl(User::faceUrl()));
    rp.Add("sms", Setting::smsStatus());
    rp.Add("push", Setting::pushStatus());
    rp.Add("public", Setting::publicStatus());
    // Sent for a new account only; "1" is the value when the preference was never stored.
    if (aid == NoAccount) rp.Add("car", engine::Preferences::GetString("_TUT_CAR_", "1"));
    // The friend list may not exist yet at this point, and then an empty text is sent.
    rp.Add("friend", G.FRIENDS ? G.FRIENDS->GetFriendIdList() : "");
    return rp;
}

}  // namespace

GSLoginImpl& GSLogin::impl() {
    return engine::PerSession<GSLoginLocal>();
}

void GSLoginLocal::CheckAccounts(OnAccount onComplete) {
    // Stored before the request goes out, so that even a reply within the call finds its caller.
    onCompleteCheckAccounts_ = std::move(onComplete);
    ToggleMiniLoadingPopup(true);
    DRequestParam rp;
    rp.Add("ps", DRequestDefaultParam::PLATFORMS());
    server_.CheckAccounts(rp, {this, &GSLoginLocal::CheckAccounts_Complete},
                          {this, &GSLoginLocal::CheckAccounts_Error});
}

// Sends no request: the answer comes inside the call, with the same account, even when that is
// null.
void GSLoginLocal::CheckPlatforms(const Account& account, OnAccount onComplete) {
    ToggleMiniLoadingPopup(false);
    onComplete(true, account);
}

void GSLoginLocal::Login(const Account& account, OnLogin onComplete) {
    onCompleteLogin_ = std::move(onComplete);
    // The timer of an earlier login must not run on, or it would report this one as done before
    // the server has replied.
    waitForPicture_.Stop();
    // No account, a new one and status "N" go on to the server. An "S", for instance, ends in the
    // sleep panel without a request.
    if (account && !account->isNew() && account->status != "N") return Login_ShowState(*account);
    ToggleMiniLoadingPopup(true);
    Login_OnGetFriends(account ? account->uid : NoAccount);
}

void GSLoginLocal::Logout(OnLogout onComplete) {
    onCompleteLogout_ = std::move(onComplete);
    ToggleMiniLoadingPopup(true);
    server_.Unregist({this, &GSLoginLocal::Logout_Complete}, {this, &GSLoginLocal::Logout_Error});
}

// A reply without "accounts", or with an empty list, still counts as success and hands over null:
// having no account is not an error.
void GSLoginLocal::CheckAccounts_Complete(const Dict& reply) {
    ToggleMiniLoadingPopup(false);
    std::vector<DAccount> accounts;
    if (reply.Has("accounts")) accounts = DAccount::Parse(Reading::ListOf(reply["accounts"]));
    if (accounts.size() > 1) LogChoice(accounts);
    // The member is emptied before the callback runs, so a callback that starts another check does
    // not have its new entry wiped afterwards.
    std::exchange(onCompleteCheckAccounts_, {})(true,
                                                accounts.empty() ? nullptr : MakeChecked<DAccount>(accounts.front()));
}

void GSLoginLocal::CheckAccounts_Error(TYPE_ERROR_MSG error) {
    Log::Error("[PLIMBO::GSLoginLocal] CheckAccounts_Error:: {}", engine::EnumName(error));
    ToggleMiniLoadingPopup(false);
    std::exchange(onCompleteCheckAccounts_, {})(false, nullptr);
}

void GSLoginLocal::Login_ShowState(const DAccount& account) {
    auto state = std::ranges::find(AccountStates, account.status, &AccountState::status);
    // A letter outside the table fails the login at once, since there is no panel to wait for.
    if (state == std::end(AccountStates)) {
        Log::Error("the account is in the unknown state '{}'", account.status);
        return AnswerLogin(LoginStatus::Login, false);
    }
    auto panel = PopupControl::OpenPopup(state->panel).As<PanelAccountState>();
    // Without the panel nothing would ever report back, so the caller is answered here.
    if (!panel) return AnswerLogin(state->answer, false);
    // The captured pointer refers to the constant table and so outlives the panel. What the panel
    // reports becomes the `ok` of the answer.
    panel->Init(account, {this, [this, state](bool hasEnded) { AnswerLogin(state->answer, hasEnded); }});
}

void GSLoginLocal::Login_OnGetFriends(int aid) {
    // Drops the previous player before the request. Login_Complete reads G.ME, so a new record has
    // to be in place by the time it runs.
    G.ME = nullptr;
    server_.InitAccount(AccountRequest(aid), {this, &GSLoginLocal::Login_Complete}, {this, &GSLoginLocal::Login_Error});
}

void GSLoginLocal::Login_Complete(const Dict& reply) {
    if (reply.Has("friends")) {
        for (const Value& each : Reading::ListOf(reply["friends"])) G.FRIENDS->AddByServer(Reading::DictOf(each));
    }
    Zelkin::AnalyticControl::SetUserId(G.ME->uid, G.ME->name);
    Login_LoadProfile();
}

// The picture is optional: no address, a cached file, a failed download and a time-out all lead to
// Login_Final with success.
void GSLoginLocal::Login_LoadProfile() {
    const std::string path = G.ME->faceCachePath, url = G.ME->faceRemoteUrl;
    if (path.empty() || url.empty() || Zelkin::PersistentAssetProvider::impl().IsExists(path)) return Login_Final();

    // Must be started before the request, because the callbacks below copy its handle.
    waitForPicture_ = engine::Routines::After(engine::Seconds(PictureTimeLimit, engine::Clock::real),
                                              {this, &GSLoginLocal::Login_Final});
    // The copied handle belongs to this wait alone. Once the timer has fired or a newer Login has
    // stopped it, the check fails: a picture that arrives after 12 seconds does not finish the
    // login a second time.
    const Action stopWaiting(this, [this, wait = waitForPicture_] {
        if (wait.isRunning()) Login_Final();
    });
    const auto onPicture = [path, stopWaiting](const std::string& bytes) {
        // Written whether or not the wait is still on, so a late picture is in the cache for the
        // next login.
        Zelkin::PersistentAssetProvider::impl().WriteBytes(path, bytes);
        stopWaiting();
    };
    const auto onFailure = [stopWaiting](TYPE_ERROR_MSG error) {
        LogFailure("Login_LoadProfile_Error", error);
        stopWaiting();
    };
    // The last argument keeps a player who declines another try from being sent to the title over
    // a mere picture.
    RequestUtil::Byte(url, onPicture, onFailure, false);
}

void GSLoginLocal::Login_Final() {
    // When the picture came first, this keeps the timer from ending the login again.
    waitForPicture_.Stop();
    ToggleMiniLoadingPopup(false);
    isLoggedIn_ = true;
    AnswerLogin(LoginStatus::Login, true);
}

void GSLoginLocal::Login_Error(TYPE_ERROR_MSG error) {
    constexpr float NoticeSeconds = 6;
    LogFailure("Login_Error", error);
    PopupControl::ShowGameNotification(Localization2::Get("@LOGIN_FAILED"), NoticeSeconds);
    ToggleMiniLoadingPopup(false);
    isLoggedIn_ = false;
    // Comes last, so that the caller finds the popup closed and the login state settled.
    AnswerLogin(LoginStatus::Login, false);
}

void GSLoginLocal::AnswerLogin(LoginStatus status, bool ok) {
    std::exchange(onCompleteLogin_, {})(status, ok);
}

void GSLoginLocal::Logout_Complete(const Dict&) {
    ToggleMiniLoadingPopup(false);
    UserStorage::Clear();
    G.ME = nullptr;
    isLoggedIn_ = false;
    // The caller is answered only when the player closes this panel, or at once if it cannot be
    // opened.
    Ref<BasePanel> farewell = PopupControl::OpenPopup(TYPE_POPUP::unregistDone);
    if (!farewell) return Logout_Final();
    farewell->OnClosePanel = {this, &GSLoginLocal::Logout_Final};
}

void GSLoginLocal::Logout_Final() {
    std::exchange(onCompleteLogout_, {})(true);
}

void GSLoginLocal::Logout_Error(TYPE_ERROR_MSG error) {
    LogFailure("Logout_Error", error);
    ToggleMiniLoadingPopup(false);
    UserStorage::Clear();
    std::exchange(onCompleteLogout_, {})(false);
}
