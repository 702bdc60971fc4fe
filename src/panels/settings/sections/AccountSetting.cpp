#include "panels/settings/sections/AccountSetting.h"

#include "model/G.h"
#include "panels/social/ranking/GameServiceButtons.h"
#include "services/social/SocialControlBridge.h"
#include "ui/PopupControl.h"

void AccountSetting::Init() {
    object().GetOrAdd<AccountAchieveButton>()->Init({this, &AccountSetting::OnClick_Achievement});
    object().GetOrAdd<AccountRankButton>()->Init({this, &AccountSetting::OnClick_Leaderboard});
    AddClick(btnGpgLogin, &AccountSetting::OnClick_GameSocial);
    AddClick(btnGpgLogout, &AccountSetting::OnClick_GameSocial);
    AddClick(btnDeletingAccount, &AccountSetting::OnClick_DeletingAccount);

    btnDeletingAccount->object().SetActive(G.IsKorea());
    grid->cellHeight = G.IsKorea() ? 126.3f : 150;
    UpdateGameSocial();
}

void AccountSetting::UpdateGameSocial() {
    showsSignedIn_ = SocialControlBridge::isGameLoggedIn();
    for (const Ref<Object>& child : object().FindChild("Grid/GameSocial")->children()) {
        child->SetActive(child->name == (showsSignedIn_ ? "Logout_Gpg" : "Login_Gpg"));
    }
}

void AccountSetting::OnClick_GameSocial() {
    SocialControlBridge::LoginOrLogout({});
}

void AccountSetting::OnClick_Achievement() {
    SocialControlBridge::isGameLoggedIn() ? SocialControlBridge::ShowAchievements({}) : OnClick_GameSocial();
}

void AccountSetting::OnClick_Leaderboard() {
    SocialControlBridge::isGameLoggedIn() ? SocialControlBridge::ShowLeaderboard({}) : OnClick_GameSocial();
}

void AccountSetting::OnClick_DeletingAccount() {
    PopupControl::OpenPopup(TYPE_POPUP::unregist);
}

void AccountSetting::OnFrame() {
    if (showsSignedIn_ != SocialControlBridge::isGameLoggedIn()) UpdateGameSocial();
}
