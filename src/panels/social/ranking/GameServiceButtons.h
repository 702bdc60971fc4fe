// The buttons that lead to the game service's achievements and leaderboard.
// Here are GameSocialButton2, GameSocialButton, AccountServiceButton, AccountRankButton and AccountAchieveButton.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Tweener.h"

/// The pair; either may be missing.
class GameSocialButton2 : public Component {
public:
    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("btnAchievement", &GameSocialButton2::btnAchievement);
        d.Field("btnLeaderboard", &GameSocialButton2::btnLeaderboard);
    }

    Ref<engine::Button> btnAchievement, btnLeaderboard;
};

/// The pair in a drawer. Its template gives `OnClick_Main` to a third button.
class GameSocialButton : public GameSocialButton2 {
public:
    void Open();
    void Close();
    void OnClick_Main() { IsOpened ? Close() : Open(); }

    static void Describe(auto& d) {
        GameSocialButton2::Describe(d);
        d.Field("moveTween", &GameSocialButton::moveTween);
        d.Field("alphaTween", &GameSocialButton::alphaTween);
        d.Operation("OnClick_Main", &GameSocialButton::OnClick_Main);
    }

    Ref<engine::Tweener> moveTween, alphaTween;
    bool IsOpened = false;
};

/// A button of the account's settings, which does what its host tells it to. It is a child of this object, and has an
/// emblem for each kind of phone: "Img_1", which shows, and "Img_1_ios".
class AccountServiceButton : public Component {
public:
    void Init(Action onClick) { onClick_ = std::move(onClick); }
    /// It stays, signed in or not.
    void SetActive(bool) {}

protected:
    void Bind(std::string_view buttonName);

private:
    Action onClick_;
};

class AccountRankButton : public AccountServiceButton {
public:
    void OnCreated() override { Bind("Rank"); }
};

class AccountAchieveButton : public AccountServiceButton {
public:
    void OnCreated() override { Bind("Achievement"); }
};
