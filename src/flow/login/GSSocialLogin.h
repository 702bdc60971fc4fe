// Signing in to and out of the game services and the friend network: `GSSocialLogin::impl()`.
#pragma once

#include "Common.h"
#include "engine/base/Session.h"

class GSSocialLoginImpl {
public:
    virtual ~GSSocialLoginImpl() = default;

    virtual void LogInGameSocial(Action onComplete) { onComplete(); }
    virtual void LogOutGameSocial(Action onComplete) { onComplete(); }
    virtual void LogInFriendSocial(Action onComplete) { onComplete(); }
    virtual void LogOutFriendSocial(Action onComplete) { onComplete(); }
};

/// On the device alone there is nothing to sign in to, and it never calls back.
class GSSocialLoginLocal : public GSSocialLoginImpl {
public:
    void LogInGameSocial(Action) override {}
    void LogOutGameSocial(Action) override {}
    void LogInFriendSocial(Action) override {}
    void LogOutFriendSocial(Action) override {}
};

namespace GSSocialLogin {

inline GSSocialLoginImpl& impl() {
    return engine::PerSession<GSSocialLoginLocal>();
}

}  // namespace GSSocialLogin
