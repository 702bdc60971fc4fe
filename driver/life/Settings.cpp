// The settings and all that they lead to.
#include "driver/life/Errands.h"
#include "flow/tutorial/TG.h"

namespace {

void Open(Life& me, const char* tab) {
    me.Open("Setting", "setting");
    // An open tab has no Off button to tap, so a miss is no trouble.
    me.TapOneOf({tab});  // the first is open
    me.Rest(0.5);
}

void ChangeTheLanguage(Life& me) {
    // English comes last, so the life goes on in it.
    for (const char* language : {"한국어", "English"}) {
        Open(me, "GameTab/Off");
        me.Open("btnLanguage", "LanguageSelection");
        if (!me.TapWords(language)) throw Life::Stuck(fmt::format("there is no {}", language));
        // The choice leads back to the title, so the game has to be entered anew before the second
        // language.
        me.Until("opened login");
        me.GoOnUntil({"lobby shown"}, {"btnStart"});
        me.GoToTheLobby();
    }
}

void SwitchTheSoundOffAndOn(Life& me) {
    Open(me, "GameTab/Off");
    // Two taps on each, so that both switches end where they began.
    for (const char* button : {"btnSFX", "btnBGM", "btnSFX", "btnBGM"}) {
        me.Tap(button);
        me.Rest(0.3);
    }
    me.GoToTheLobby();
}

void SaveInTheCloud(Life& me) {
    Open(me, "AccountTab/Off");
    me.Tap("btnSaveData");
    // Time for a question to come up. Without it GoToTheLobby would begin at once to close the
    // settings.
    me.Rest(4);
    // Both answers are wanted, so they are tapped before btnNo and btnCancel among the ways out.
    me.GoToTheLobby({"btnYesSave", "btnYes"});
}

void LoadFromTheCloud(Life& me) {
    // Saves first, so that what is loaded is the state of a moment ago and not that of an earlier
    // visit.
    SaveInTheCloud(me);
    Open(me, "AccountTab/Off");
    me.Tap("btnLoadData");
    // Either there is an account to choose, and loading leads through the title, or a notice ends
    // the matter and the game simply goes on.
    if (me.GoOnUntil({"opened selectAccount", "opened Panel00_PopSlideNoticeMsg"}) == "opened selectAccount") {
        me.GoOnUntil({"opened login"}, {"btnYesLoad", "btnYes"});
        me.GoOnUntil({"lobby shown"}, {"btnStart"});
    }
    me.GoToTheLobby();
}

void ReadEverything(Life& me) {
    Open(me, "SupportTab/Off");
    for (const char* link : {"btnSupport", "btnCommunity", "btnTermOfService", "btnPrivacyPolicy"}) {
        me.Tap(link);
        // Waits for the page to open and to close again, so that the next link is not tapped while
        // a page still lies over it.
        me.Until("card opened Page");
        me.Rest(1);
        me.Tap("Page/Card/btnClose");
        me.Until("card closed Page");
        me.Rest(0.5);
    }
    me.Tap("btnPrologue");
    me.Rest(3);
    me.Tap("btnCredit");
    me.Until("opened credit");
    me.Rest(3);
    me.GoToTheLobby();
}

void RedeemTheCoupon(Life& me) {
    Open(me, "SupportTab/Off");
    me.Open("btnCoupon", "coupon");
    // The field is tapped before the typing, which needs somewhere to go.
    me.Tap("lblField1");
    me.Take("type plimbo");
    me.Tap("btnSubmit");
    me.GoToTheLobby();
}

void LookAtTheAchievements(Life& me) {
    Open(me, "AccountTab/Off");
    for (const auto& [button, card] : {std::pair("Achievement", "Achievements"), {"Rank", "Leaderboard"}}) {
        me.Tap(button);
        // The first tap may be used up by signing in. When no card has come after five seconds, a
        // second one asks for it.
        if (!me.WaitFor([&] { return me.Heard(std::string("card opened ") + card); }, 5))
            me.Tap(button);  // has signed in
        me.Rest(1);
        me.TapOneOf({std::string(card) + "/Card/btnClose"});
        me.Rest(0.5);
    }
    me.GoToTheLobby();
}

// Visit 16 switches the sound and then loads from the cloud, as 8 and 16 both divide it; visit 17
// reads everything.
constexpr Errand All[] = {
    {"reads everything", TG::clearAdv2, 17, ReadEverything},
    {"redeems a coupon", TG::openHome + 1, 10, RedeemTheCoupon},
    {"switches the sound off and on", TG::clearAdv2, 8, SwitchTheSoundOffAndOn},
    {"changes the language", TG::openHome + 1, 11, ChangeTheLanguage},
    {"saves in the cloud", TG::openHome + 1, 7, SaveInTheCloud},
    {"loads from the cloud", TG::openHome + 1, 16, LoadFromTheCloud},
    {"looks at the achievements", TG::openHome + 1, 15, LookAtTheAchievements},
};

}  // namespace

std::span<const Errand> Errands::InTheSettings() {
    return All;
}
