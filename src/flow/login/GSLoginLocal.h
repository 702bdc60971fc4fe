// The login against the game server on the device. A caller is answered at most once; asking again before the answer
// replaces the earlier caller.
#pragma once

#include "engine/time/Routines.h"
#include "flow/login/GSLogin.h"
#include "server/GSApi.h"

class GSLoginLocal : public GSLoginImpl, public engine::Tracked {
public:
    explicit GSLoginLocal(GSApiImpl& server = GSApi::impl()) : server_(server) {}

    /// Answers with the first account that the server lists.
    void CheckAccounts(OnAccount onComplete) override;
    /// A local account has no link to a platform that could be wrong.
    void CheckPlatforms(const Account& account, OnAccount onComplete) override;
    bool IsCorrectAccount(SocialControlBridge::SocialServiceType) const { return true; }
    /// An account that is not in good standing gets the panel of its state, and stays logged out.
    void Login(const Account& account, OnLogin onComplete) override;
    /// The client's preferences are cleared even when the server refuses.
    void Logout(OnLogout onComplete) override;

private:
    void CheckAccounts_Complete(const Dict& reply);
    void CheckAccounts_Error(TYPE_ERROR_MSG error);

    void Login_ShowState(const DAccount& account);
    void Login_OnGetFriends(int aid);
    void Login_Complete(const Dict& reply);
    void Login_LoadProfile();
    void Login_Final();
    void Login_Error(TYPE_ERROR_MSG error);
    void AnswerLogin(GSLogin::LoginStatus status, bool ok);

    void Logout_Complete(const Dict& reply);
    void Logout_Final();
    void Logout_Error(TYPE_ERROR_MSG error);

    GSApiImpl& server_;
    OnAccount onCompleteCheckAccounts_;
    OnLogin onCompleteLogin_;
    OnLogout onCompleteLogout_;
    engine::RoutineHandle waitForPicture_;
};
