// Where the title signs the player in: `GSLogin::impl()`, with `CheckAccounts`, `CheckPlatforms` and `Login` in turn.
#pragma once

#include "Common.h"
#include "model/CheckedPtr.h"
#include "model/records/DAccount.h"

class GSLoginImpl;

namespace GSLogin {

/// What a login has ended with: the request for the account, or one of the panels that stood in its way.
enum class LoginStatus { Login, UnregistCancel, SleepCancel, BanEnd, SanctionEnd };

GSLoginImpl& impl();

}  // namespace GSLogin

/// This base never answers.
class GSLoginImpl {
public:
    using Account = CheckedPtr<DAccount>;  // none: this device has no account yet
    using OnAccount = Delegate<void(bool ok, const Account&)>;
    using OnLogin = Delegate<void(GSLogin::LoginStatus, bool ok)>;
    using OnLogout = Delegate<void(bool ok)>;

    virtual ~GSLoginImpl() = default;

    bool isLoggedIn() const { return isLoggedIn_; }
    virtual void ClearLoginStatus() { isLoggedIn_ = false; }

    virtual void CheckAccounts(OnAccount) {}
    virtual void CheckPlatforms(const Account&, OnAccount) {}
    virtual void Login(const Account&, OnLogin) {}
    /// Deletes the account.
    virtual void Logout(OnLogout) {}

protected:
    bool isLoggedIn_ = false;
};
