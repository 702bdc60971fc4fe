// The settings' section for the game services and for deleting the account. Its object has the children "Achievement",
// "Rank" and "Grid/GameSocial".
#pragma once

#include "engine/ui/Grid.h"
#include "panels/settings/sections/SettingSection.h"

class AccountSetting : public SettingSection {
public:
    void Init();
    void UpdateGameSocial();

    void OnClick_GameSocial();
    // Signed out, these only sign in.
    void OnClick_Achievement();
    void OnClick_Leaderboard();
    void OnClick_DeletingAccount();

    /// The cloud save signs in too, and nothing announces that.
    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("btnGpgLogin", &AccountSetting::btnGpgLogin);
        d.Field("btnGpgLogout", &AccountSetting::btnGpgLogout);
        d.Field("btnDeletingAccount", &AccountSetting::btnDeletingAccount);
        d.Field("grid", &AccountSetting::grid);
    }

    Ref<engine::Button> btnGpgLogin, btnGpgLogout, btnDeletingAccount;
    Ref<engine::Grid> grid;

private:
    bool showsSignedIn_ = false;
};
