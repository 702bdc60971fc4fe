/*
 * Connects buttons to the game service or to an action from their host, and slides a drawer open
 * and shut.
 */
#include "panels/social/ranking/GameServiceButtons.h"

#include "services/social/SocialControlBridge.h"
#include "ui/widgets/WidgetUtil.h"

void GameSocialButton2::OnCreated() {
    if (btnAchievement) btnAchievement->onClick.Set([] { SocialControlBridge::ShowAchievements({}); });
    if (btnLeaderboard) btnLeaderboard->onClick.Set([] { SocialControlBridge::ShowLeaderboard({}); });
}

void GameSocialButton::Open() {
    moveTween->PlayForward();
    alphaTween->PlayForward();
    // This changes as soon as the tweens start, so another click during the motion already asks
    // for the opposite direction.
    IsOpened = true;
}

void GameSocialButton::Close() {
    moveTween->PlayReverse();
    alphaTween->PlayReverse();
    IsOpened = false;
}

void AccountServiceButton::Bind(std::string_view buttonName) {
    // `onClick_` is read at the click and not here, so `Init` may come after the button is bound.
    const Object& button =
        WidgetUtil::SetButtonCallback(object(), buttonName, {this, [this] { onClick_(); }})->object();
    button.FindChild("Img_1")->SetActive(true);
    button.FindChild("Img_1_ios")->SetActive(false);
}
