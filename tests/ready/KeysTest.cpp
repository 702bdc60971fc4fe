/*
 * Checks the panels that offer new keys, for the adventure, the crazy mode and the race. Each
 * parameterized test runs once for each KeyCase: it sets the keys on the server, opens the panel
 * and follows a purchase, a video or the timer. Keys and gems are compared with what the panel
 * showed, and afterPurchase counts how often the caller is told.
 */
#include "AtTheStart.h"
#include "core/time/TimeUtil.h"
#include "model/records/DBattery.h"
#include "model/records/DPrice.h"
#include "panels/modes/ready/keys/KeyPanels.h"

namespace {

// Ties together the names one kind of key goes by: the battery on the client, the item in the
// account, the popup and the icon. The popup's name also becomes the test's name, so it must be
// unique and free of punctuation.
struct KeyCase {
    TYPE_BATTERY kind;
    TYPE_REWARD key;
    std::string panel, icon;
};

struct Keys : testing::TestWithParam<KeyCase> {
    void OpenWithoutKeys() {
        // The account is emptied before the panel opens, so that the panel is built from zero keys
        // and a running timer.
        visit.EditAccount([&](UAccountData& account) {
            *account.GetKey(GetParam().key) = {.cnt = 0, .at = TimeUtil::GetTimeStamp(), .rem = 600};
        });
        PanelKeyBase::Open(GetParam().kind, [this] { ++afterPurchase; });
        visit.Until("opened " + GetParam().panel);
    }
    // The keys are there as soon as the confirmation opens, but the caller must not hear of it
    // until the confirmation is closed. The extra second would reveal a second call.
    void ExpectConfirmationOf(int keys) {
        visit.Until("opened keyPurchaseConfirm");
        EXPECT_EQ(G.BATTERY->GetCount(GetParam().kind), keys);
        EXPECT_EQ(visit.TextOf("Keys/Amount"), std::to_string(keys));
        EXPECT_EQ(engine::Scene::FindComponent<PanelKeyPurchaseConfirm>()->keyIcon->spriteName(), GetParam().icon);
        EXPECT_EQ(afterPurchase, 0);
        visit.Escape();
        EXPECT_TRUE(visit.ComesToRest());
        RunSeconds(1);
        EXPECT_EQ(afterPurchase, 1);
    }

    AtTheStart visit{{.gems = 100}};
    int afterPurchase = 0;
};

INSTANTIATE_TEST_SUITE_P(
    , Keys,
    testing::Values(KeyCase{TYPE_BATTERY::normal, TYPE_REWARD::key1, "batteryNormal", "Icon_KeyAdventure"},
                    KeyCase{TYPE_BATTERY::crazy, TYPE_REWARD::key2, "batteryCrazy", "Icon_KeyCrazy"},
                    KeyCase{TYPE_BATTERY::race, TYPE_REWARD::key3, "batteryRace", "Icon_KeyRace"}),
    [](const auto& test) { return test.param.panel; });

}  // namespace

TEST_P(Keys, GemsBuyWhatThePanelShowed) {
    OpenWithoutKeys();
    // Both numbers are read before the tap, while the panel is on show, so the test holds whatever
    // the price list says.
    const int keys = std::stoi(visit.TextOf("lblCount")), price = std::stoi(visit.TextOf("btnBuy/Text"));
    visit.Tap("btnBuy");
    visit.Until("opened buyConfirm");
    // The longer path picks the button of the confirmation, as the panel below has a btnBuy too.
    visit.Tap("Buttons/btnBuy");
    ExpectConfirmationOf(keys);
    EXPECT_EQ(G.MONEY->cube, 100 - price);
}

TEST_P(Keys, AQuestionThatAnotherOneReplacesBuysNothing) {
    OpenWithoutKeys();
    visit.Tap("btnBuy");
    visit.Until("opened buyConfirm");
    // The same popup opens over itself. The first question closes unanswered, and that must not
    // count as a yes.
    PopupControl::OpenPopup(TYPE_POPUP::buyConfirm);
    visit.Until("closed buyConfirm");
    EXPECT_EQ(G.MONEY->cube, 100);
}

TEST_P(Keys, AVideoGivesOne) {
    OpenWithoutKeys();
    visit.Tap("btnAD");
    ExpectConfirmationOf(1);
}

TEST_P(Keys, TheTimeRunsAndOnlyTheAdventuresPanelShowsAKeyThatComes) {
    OpenWithoutKeys();
    const std::string before = visit.TextOf("TimerZero/Text");
    RunSeconds(2);
    // The times are compared as text, which is a fair order as long as both have the same number
    // of digits.
    EXPECT_LT(visit.TextOf("TimerZero/Text"), before);
    // The count is changed on the client alone, so the panel has to notice it without a reply.
    G.BATTERY->infoList.at(GetParam().kind).count = 1;
    RunFrames();
    EXPECT_EQ(visit.Shows("TimerSome"), GetParam().kind == TYPE_BATTERY::normal);
}

TEST_P(Keys, TheNextOneComesWhenItsTimeIsUp) {
    const auto setKeys = [&](int secondsWaited) {
        visit.EditAccount([&](UAccountData& account) {
            *account.GetKey(GetParam().key) = {.cnt = 2, .at = TimeUtil::GetTimeStamp() - secondsWaited};
        });
        PanelKeyBase::FetchNewKey();  // and the time that is left of it
    };
    // The first call is there to learn the full waiting time. The second sets the start back so
    // that 4 s are left, and the 6 s below take the count from 2 to 3.
    setKeys(0);
    setKeys(G.BATTERY->GetRemainTime(GetParam().kind) - 4);
    PanelKeyBase::Open(GetParam().kind);
    visit.Until("opened " + GetParam().panel);
    RunSeconds(6);
    EXPECT_EQ(G.BATTERY->GetCount(GetParam().kind), 3);
}

TEST_P(Keys, WithoutGemsNothingIsBoughtAndNothingFollows) {
    visit.EditAccount([](UAccountData& account) { account.cube = 0; });
    OpenWithoutKeys();
    visit.Tap("btnBuy");
    visit.Until("opened needCube");
    visit.Escape();
    visit.Until("closed needCube");

    // The client now believes in 100 gems and lets the purchase through to the server, whose
    // account still has none. The refusal must leave the keys at 0 and the caller uninformed.
    G.MONEY->cube = 100;  // the server knows better
    visit.Tap("btnBuy");
    visit.Until("opened buyConfirm");
    visit.Tap("Buttons/btnBuy");
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(G.BATTERY->GetCount(GetParam().kind), 0);
    EXPECT_EQ(afterPurchase, 0);
}

TEST(KeyPanel, OfTheAdventureGivesWayToTheQuestionForFriends) {
    AtTheStart visit;
    PanelKeyBase::Open(TYPE_BATTERY::normal);
    visit.Until("opened batteryNormal");
    engine::Scene::FindComponent<PanelKeyAdventure>()->OnClick_Ask();
    visit.Until("opened keyAsk");
    EXPECT_FALSE(engine::Scene::FindComponent<PanelKeyAdventure>());
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
}

TEST(KeyPanel, MissingWidgetsAreNamedAndSkipped) {
    // The template is replaced before the visit begins. The empty entries set those widgets to
    // null, while lblCountList keeps a valid one, to show that the rest of the panel is still
    // filled.
    PutContent("templates/Scene/Panels/Lobby/PanelKeyRace.yaml", R"(
base: Scene/Panels/Lobby/KeyDialog
components:
  PanelKeyRace: {btnBuy: , modeFull: , lblPrice: , moneyIcon: , lblCountList: [lblCount]}
)");
    AtTheStart visit;
    // Takes away what the start itself has reported, so that the list below holds the panel's
    // complaints alone.
    visit.Complaints();
    PanelKeyBase::Open(TYPE_BATTERY::race);
    visit.Until("opened batteryRace");
    using testing::EndsWith;
    EXPECT_THAT(visit.Complaints(),
                testing::ElementsAre(EndsWith("btnBuy is null"), EndsWith("modeFull is null"),
                                     EndsWith("lblPrice is null"), EndsWith("lblRemainList is null")));
    EXPECT_EQ(visit.TextOf("lblCount"), "5");
}
