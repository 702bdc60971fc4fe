// The title's buttons. Both sign in to the game services and look for this device's account; then one logs in with it,
// and the other opens the settings.
#pragma once

#include "flow/login/GSLogin.h"
#include "ui/BasePanel.h"

class PanelLogin : public BasePanel {
public:
    /// `onComplete` hears, as the panel closes, whether the login has succeeded.
    void Init(Delegate<void(bool)> onComplete) { onComplete_ = std::move(onComplete); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnSetting", &PanelLogin::btnSetting);
        d.Field("btnStart", &PanelLogin::btnStart);
    }

    Ref<engine::Button> btnSetting, btnStart;

private:
    using Account = GSLoginImpl::Account;

    void InitPanel() override;
    void LazyDestroy() override;

    void OnClick_Start();
    void ProcStart_OnSignedIn(bool ok);
    void ProcStart_OnAccount(bool ok, const Account& account);
    void ProcStart_Login(const Account& account);
    void ProcStart_OnLogin(GSLogin::LoginStatus status, bool ok);

    void OnClick_Setting();
    void ProcSetting_OnSignedIn(bool ok);
    void ProcSetting_OnAccount(bool ok, const Account& account);
    static void ProcSetting_Open();

    bool loggedIn_ = false;
    Delegate<void(bool)> onComplete_;
};
