/*
 * Takes the player from the start button to a login through a chain of callbacks, each of which
 * begins the next request. The start signs in to the game services, looks for an account, checks
 * its platforms if there is one, logs in and closes the panel. The settings button follows a
 * similar chain but ends in the settings and leaves this panel open. The result of the login waits
 * in `loggedIn_` until the panel is destroyed, and only then reaches the caller.
 */
#include "panels/system/PanelLogin.h"

#include "model/settings/UserStorage.h"
#include "panels/settings/PanelSetting.h"
#include "services/social/SocialControlBridge.h"
#include "ui/PopupControl.h"

namespace {

void LogLoginStep(std::string_view step) {
    Log::Info("[PLIMBO::PanelLogin]:: {}", step);
}

}  // namespace

void PanelLogin::InitPanel() {
    AddClick(btnStart, &PanelLogin::OnClick_Start);
    AddClick(btnSetting, &PanelLogin::OnClick_Setting);
    BasePanel::InitPanel();
}

void PanelLogin::LazyDestroy() {
    // The exchange empties `onComplete_` before it is run, so a second call here finds no callback
    // to repeat.
    engine::Guarded(std::exchange(onComplete_, {}), loggedIn_);
    BasePanel::LazyDestroy();
}

void PanelLogin::OnClick_Start() {
    LogLoginStep("OnClick_Start, SocialControlBridge.Login");
    PopupControl::ToggleMiniLoadingPopup(true);
    SocialControlBridge::Login({this, &PanelLogin::ProcStart_OnSignedIn});
}

// The game can be played without the game services, so their answer does not matter.
void PanelLogin::ProcStart_OnSignedIn(bool /*ok*/) {
    LogLoginStep("ProcStart_OnSignedIn, GSLogin.CheckAccounts");
    PopupControl::ToggleMiniLoadingPopup(false);
    GSLogin::impl().CheckAccounts({this, &PanelLogin::ProcStart_OnAccount});
}

void PanelLogin::ProcStart_OnAccount(bool /*ok*/, const Account& account) {
    // Without an account there are no platforms to check, so the chain goes straight to a login
    // with none.
    if (!account) return ProcStart_Login(nullptr);
    LogLoginStep("ProcStart_OnAccount, GSLogin.CheckPlatforms");
    GSLogin::impl().CheckPlatforms(account,
                                   {this, [this, account](bool, const Account&) { ProcStart_Login(account); }});
}

void PanelLogin::ProcStart_Login(const Account& account) {
    LogLoginStep("ProcStart_Login, GSLogin.Login");
    GSLogin::impl().Login(account, {this, &PanelLogin::ProcStart_OnLogin});
}

void PanelLogin::ProcStart_OnLogin(GSLogin::LoginStatus, bool ok) {
    LogLoginStep("ProcStart_OnLogin, success=" + Value(ok).AsText());
    // Cleared after a failed login as well, and the panel closes either way.
    UserStorage::User::isFirstRun.Set(false);
    // Has to be set before the panel goes, because `LazyDestroy` reports it.
    loggedIn_ = ok;
    DestroyWithTween();
}

void PanelLogin::OnClick_Setting() {
    PopupControl::ToggleMiniLoadingPopup(true);
    SocialControlBridge::Login({this, &PanelLogin::ProcSetting_OnSignedIn});
}

void PanelLogin::ProcSetting_OnSignedIn(bool /*ok*/) {
    GSLogin::impl().CheckAccounts({this, &PanelLogin::ProcSetting_OnAccount});
}

// An account that exists is not logged in here, so the settings may find `G.ME` to be none.
void PanelLogin::ProcSetting_OnAccount(bool /*ok*/, const Account& account) {
    PopupControl::ToggleMiniLoadingPopup(true);
    const auto open = [](auto&&...) { ProcSetting_Open(); };
    // The two requests answer with different arguments, so `open` accepts any and ignores them.
    // The settings therefore open whether or not the request succeeds.
    account ? GSLogin::impl().CheckPlatforms(account, {this, open}) : GSLogin::impl().Login(nullptr, {this, open});
}

void PanelLogin::ProcSetting_Open() {
    PopupControl::ToggleMiniLoadingPopup(false);
    PanelSetting::Open(PanelSetting::TabType::Game);
}
