// The game's ad rules and the store, from their facades to the cards and back.
#include "Boot.h"
#include "ServiceTesting.h"
#include "constants/Constants.h"
#include "core/text/Localization2.h"
#include "engine/assets/Templates.h"
#include "engine/audio/Audio.h"
#include "engine/input/Input.h"
#include "engine/object/Scene.h"
#include "engine/platform/Device.h"
#include "engine/platform/services/Ads.h"
#include "engine/platform/services/Analytics.h"
#include "engine/platform/services/GameServices.h"
#include "engine/platform/services/Store.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touches.h"
#include "enginekit/device/DeviceUtil.h"
#include "flow/Started.h"
#include "flow/cloud/GameData.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DFreeAdTickets.h"
#include "model/records/DUserMe.h"
#include "services/ads/AdControl.h"
#include "services/ads/AdInterstitialUtil.h"
#include "services/ads/AdRewardVideoUtil.h"
#include "services/ads/AdTicketBadge.h"
#include "services/cards/ServiceCard.h"
#include "services/social/SocialControlBridge.h"
#include "services/store/IAPControl.h"
#include "ui/BackButtonControl.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"

using engine::AdNetwork;
using engine::Outcome;
using engine::Responder;
using engine::Store;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Runs the signed-in game with the service cards switched on. Callbacks made by Ear note their
// answer, and Heard hands over the notes and empties them, so each check sees only what came since
// the previous one.
class Cards : public ServiceTest {
protected:
    using Kind = engine::InputEvent::Kind;

    Cards() {
        StartGame();
        SignIn();
        root = engine::Templates::Load("UI/Root")->Instantiate();
        G.ED = MakeChecked<EventDispatcher>();
        ServiceCard::SwitchOn();
        Zelkin::AdControl::Init(Constants::AD_OPTIONS(), false, true, false, {});
        RunFrames(2);
        // Drops whatever the start-up logged, so that the check in TearDown covers the test's own
        // steps alone.
        TakeComplaints();
    }
    void TearDown() override { EXPECT_THAT(TakeComplaints(), IsEmpty()); }

    static void Tap(const std::string& name) {
        const engine::Vec2 point = engine::Touches::Locate(name).value();
        // Press and release each get a frame of their own, so the button sees the pointer go down
        // before it comes up.
        for (Kind kind : {Kind::pointerDown, Kind::pointerUp}) {
            engine::Input::Post({.kind = kind, .position = point});
            RunFrames();
        }
    }
    static void PressEscape() {
        for (Kind kind : {Kind::keyDown, Kind::keyUp}) engine::Input::Post({.kind = kind, .key = engine::Key::escape});
        RunFrames();
    }
    std::string TextOf(const char* name) { return root->FindBelow(name)->Get<engine::Label>()->text(); }

    /// What is heard until long after any time-out; by then no card may be left.
    std::string HeardInTheEnd() {
        // Thirty seconds outlast the waits for a card and for a loading video, so a late second
        // answer would be heard here too.
        RunSeconds(30);
        EXPECT_FALSE(ServiceCard::IsUp());
        return Heard();
    }
    // The one second is part of every timing below: a later wait of 1.8 seconds ends 2.8 seconds
    // after the request.
    void StartVideo() {
        AdRewardVideoUtil::Show(AdRewardVideoUtil::AdRewardVideoLocation::spin, Ear());
        RunSeconds(1);
    }
    void StartPurchase(const std::string& id = "cash_002") {
        Zelkin::IAPControl::Purchase(id, Ear(id));
        RunSeconds(1);
    }

    Ref<Object> root;
};

// The card is still playing, with the game muted, 2.8 seconds after the request and has paid out
// by 3.3 seconds. The empty result at the end shows that no second answer follows.
TEST_F(Cards, AVideoWatchedToItsEndIsRewardedOnce) {
    StartVideo();
    RunSeconds(1.8);
    EXPECT_EQ(engine::Audio::ListenerVolume(), 0);
    EXPECT_EQ(TextOf("Title"), "A word from nobody");
    EXPECT_EQ(Heard(), "");
    RunSeconds(0.5);
    EXPECT_EQ(Heard(), "yes");
    EXPECT_GT(engine::Audio::ListenerVolume(), 0);
    EXPECT_EQ(HeardInTheEnd(), "");
    EXPECT_THAT(engine::Analytics::Get().lines(),
                testing::IsSupersetOf({R"(event AD_CLICK name="spin")", R"(event AD_OPEN name="spin" elapsed="0")",
                                       R"(event AD_END name="spin" success="1")"}));
}

TEST_F(Cards, AVideoLeftEarlyEarnsNothingEvenBehindTheOverlays) {
    // Both overlays stay open throughout, so taps and Escape have to reach the card in spite of
    // them.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    PopupControl::ToggleAdLoadingPopup(true);
    // Destroying the root must come last: the cards hang below it, so no further one could be
    // found or tapped afterwards.
    const Action waysOut[] = {[] { Tap("btnClose"); }, PressEscape, [this] { root->Destroy(); }};
    for (const Action& leave : waysOut) {
        StartVideo();
        ASSERT_TRUE(ServiceCard::IsUp());
        leave();
        EXPECT_EQ(HeardInTheEnd(), "no");
    }
}

TEST_F(Cards, AVideoThatIsRefusedOrNeverLoadsShowsNoCard) {
    AdNetwork::Get().showing.outcome = Outcome::failed;
    // Half a second of loading fits within the second that StartVideo waits, so the refusal has
    // already been heard on return.
    AdNetwork::Get().loading.delay = 0.5;
    StartVideo();
    EXPECT_EQ(Heard(), "no");

    // Now the network never replies and only the time-out can answer. Nothing is heard after 1 +
    // 3.9 = 4.9 seconds, and the "no" comes later.
    AdNetwork::Get().loading.delay = Responder::Never;
    Zelkin::AdControl::CancelRewardVideo();
    StartVideo();
    RunSeconds(3.9);
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(HeardInTheEnd(), "no");
    EXPECT_TRUE(Zelkin::AdControl::isRequestVideoTimeout());
    EXPECT_EQ(CountEvents("card"), 0);
}

TEST_F(Cards, BuyDeliversOnce) {
    // The loading overlay is up while the card is read and tapped, and goes away only after the
    // purchase has been confirmed.
    PopupControl::ToggleStoreLoadingPopup(true);
    StartPurchase();
    EXPECT_EQ(TextOf("lblName") + " " + TextOf("lblPrice"), "Pouch of Gems $4.99");
    Tap("btnBuy");
    PopupControl::ToggleStoreLoadingPopup(false);
    EXPECT_EQ(HeardInTheEnd(), "cash_002 yes");
    EXPECT_EQ(CountEvents("store delivered"), 1);
    EXPECT_THAT(G.pendingPurchases, IsEmpty());
}

TEST_F(Cards, NoOtherEndOfAPurchaseDelivers) {
    // The last way out is to do nothing: with the second spent in StartPurchase, a card left alone
    // has answered "no" by 20.2 seconds.
    const Action waysOut[] = {[] { Tap("btnCancel"); }, [] { Tap("btnClose"); }, PressEscape, [] { RunSeconds(19.2); }};
    for (const Action& leave : waysOut) {
        StartPurchase();
        // While the card waits, the back button counts as blocked, yet Escape still has to close
        // the card itself.
        EXPECT_TRUE(BackButtonControl::IsScreenBlocked());
        EXPECT_EQ(Heard(), "");
        leave();
        RunFrames(2);
        EXPECT_EQ(Heard(), "cash_002 no");
    }
    // Here the store itself refuses, which must look the same to the caller as a player who backs
    // out.
    Store::Get().buying.outcome = Outcome::failed;
    StartPurchase();
    EXPECT_EQ(HeardInTheEnd(), "cash_002 no");
    EXPECT_EQ(CountEvents("store delivered"), 0);
}

// When the store never replies, the caller hears neither yes nor no; the loading overlay's own
// time-out ends the wait. No error shows after 1 + 24 = 25 seconds, but one is up by 55. This
// differs from a card left unanswered, which does report "no".
TEST_F(Cards, ASilentStoreEndsInTheOverlaysErrorAndDeliversNothing) {
    Store::Get().buying.delay = Responder::Never;
    PopupControl::ToggleStoreLoadingPopup(true);
    StartPurchase();
    RunSeconds(24);
    EXPECT_FALSE(PopupControl::GetTopErrorPopup());
    EXPECT_EQ(HeardInTheEnd(), "");
    EXPECT_TRUE(PopupControl::GetTopErrorPopup());
    EXPECT_EQ(CountEvents("store delivered"), 0);
}

TEST_F(Cards, ASecondPurchaseTakesTheFirstOnesPlace) {
    StartPurchase("cash_001");
    StartPurchase("no_ads");
    Tap("btnBuy");
    // The first caller gets no answer at all, not even a "no", once its purchase has been
    // replaced.
    EXPECT_EQ(HeardInTheEnd(), "no_ads yes");
    EXPECT_EQ(CountEvents("store delivered"), 1);
}

TEST_F(Cards, TheGamesOwnAddressesShowTheirPagesAndRealOnesDoNot) {
    Zelkin::DeviceUtil::OpenUrl("https://real.test/terms");
    EXPECT_FALSE(ServiceCard::IsUp());
    // Links starting with @ are localization keys, while the last two entries are addresses
    // already and pass through the same lookup. The slash in "a/b" must not break the review link,
    // and a path without a page of its own leads to the "Dead end" card.
    const std::pair<std::string, const char*> pages[] = {{"@LINK_TOS", "Terms of use"},
                                                         {"@LINK_PRIVACY_TXT", "Privacy"},
                                                         {"@LINK_CANCEL", "Refunds"},
                                                         {"@LINK_FB", "Community"},
                                                         {"@LINK_HELPDESK", "Help"},
                                                         {Zelkin::DeviceUtil::GetMarketReviewURL("a/b"), "Rate Plimbo"},
                                                         {"https://plimbo.example/", "Dead end"}};
    for (const auto& [link, title] : pages) {
        Zelkin::DeviceUtil::OpenUrl(Localization2::Get(link));
        RunSeconds(0.5);
        EXPECT_EQ(TextOf("Title"), title);
        Tap("btnOk");
        EXPECT_FALSE(ServiceCard::IsUp());
    }
}

TEST_F(Cards, TheGameServicesShowThePlayersOwnEntries) {
    SocialControlBridge::Login({});
    // Signing in takes a few frames, and the score and achievements are sent only after it.
    RunFrames(4);
    SocialControlBridge::SetScore(LeaderboardType::StarTotalNum, 42);
    SocialControlBridge::UpdateAchievements({"1", "3"});  // only the second quest is an achievement
    RunFrames(2);
    SocialControlBridge::ShowLeaderboard({});
    EXPECT_EQ(TextOf("Name") + " " + TextOf("Points"), "Player 42");
    SocialControlBridge::ShowAchievements({});
    // Both cards have a label called Name, so a frame passes before the lookup; from then on it
    // belongs to the achievements.
    RunFrames();
    EXPECT_EQ(root->FindBelow("Rows")->childCount(), 1);
    EXPECT_EQ(TextOf("Name"), "Finish 10 stages, old or new");
}

class AdRules : public Cards {
protected:
    /// Of a row of runs that end in "c"lear, "f"ail or "p"ause, those after which an ad was tried come back in
    /// capitals.
    std::string Play(std::string runs) {
        using enum AdInterstitialUtil::AdInterstitialLocation;
        for (char& run : runs) {
            AdInterstitialUtil::Show(run == 'c' ? clear : run == 'f' ? fail : pause, [this] { Note("on"); });
            // The block popup opens within Show itself when an ad is tried, so it has to be looked
            // at before any time passes. In each case the game must go on exactly once within 0.2
            // seconds, with nothing left on the screen.
            if (PopupControl::IsBlockOpened()) run = char(std::toupper(run));
            RunSeconds(0.2);
            EXPECT_EQ(Heard(), "on");
            EXPECT_FALSE(PopupControl::IsBlockOpened() || ServiceCard::IsUp());
        }
        return runs;
    }
};

// The counts carry over from one row of runs to the next, so the order of the rows matters.
TEST_F(AdRules, InterstitialsComeByProgressAndCount) {
    G.ME->finalClearedStageId = 1;
    EXPECT_EQ(Play("pcc"), "pcc");
    G.ME->finalClearedStageId = 2;
    // From stage 2 each pause brings an ad, while clears and fails do not yet.
    EXPECT_EQ(Play("cfpp"), "cfPP");
    G.ME->finalClearedStageId = 3;
    // From stage 3 every second clear and every third fail brings one, each counted separately.
    // Runs from before stage 3 do not count, or the first clear or second fail here could already
    // be due. Two fails are left over at the end.
    EXPECT_EQ(Play("ccfffcffc"), "cCffFcffC");

    AdNetwork::Get().showing.outcome = Outcome::failed;
    // The first fail here is the third in all, after the two left over. An ad that fails to show
    // still uses up its turn, so the clears keep their rhythm of two.
    EXPECT_EQ(Play("ccfcc"), "cCFcC");

    GameData::instance().SetPurchasedNoAds();
    EXPECT_EQ(Play("ccp"), "ccp");
}

TEST_F(AdRules, TheBadgeShowsTheTicketsAfterEveryReply) {
    const Ref<Object> badge = Object::Create("Badge", root);
    const auto receiver = root->Add<AdPlimstalNumChangeReceiver>();
    receiver->amountNumRoot = badge;
    receiver->lblAmount = badge->Add<engine::Label>();
    receiver->Init();
    root->Add<AdPlimstalAmountChecker>()->Init();
    // Zero hides the badge and the 1 after it must bring it back. The ticket count alone changes
    // nothing on screen; the event for a finished request prompts the update.
    for (int tickets : {3, 0, 1}) {
        G.AD_TICKET->infoList.at(TYPE_REWARD::cube4H).count = tickets;
        G.DispatchEvent(EventCreator::CompleteNetworkRequest());
        Note(badge->activeSelf() ? TextOf("Badge") : "hidden");
    }
    EXPECT_EQ(Heard(), "3, hidden, 1");
}

TEST_F(AdRules, DevelopersCanOpenTheNetworksOwnTestsAndWatchAVideosLog) {
    PutContent("templates/AdTests.yaml", R"(children:
  Suite: {components: {Button: , ButtonAdTestSuite: {btnOpen: .}}}
  Video:
    components: {Button: , ButtonTestAdReward: {btnTestAdReward: .}}
    children: {lblStatus: {components: {Label: }}, lblLogs: {components: {Label: }}}
)");
    const Ref<Object> buttons = engine::Templates::Load("AdTests")->Instantiate(root);
    // The template leaves the button active, so it is the component that hides it; the test
    // switches it on by hand to reach the click.
    EXPECT_FALSE(buttons->FindChild("Suite")->activeSelf());
    buttons->FindChild("Suite")->SetActive(true);
    buttons->FindChild("Suite")->Get<engine::Button>()->OnClick();
    EXPECT_EQ(CountEvents("ad test suite"), 1);

    RunFrames(2);
    buttons->FindChild("Video")->Get<engine::Button>()->OnClick();
    EXPECT_TRUE(PopupControl::IsBlockOpened());
    RunSeconds(5);
    EXPECT_FALSE(PopupControl::IsBlockOpened());
    engine::Device::Get().isOnline = false;
    RunFrames();
    // The status follows the present state and turns to False once the device is offline, while
    // the log keeps the True it recorded earlier.
    EXPECT_EQ(TextOf("lblStatus"), "available= False\nisFailedRequest= True");
    EXPECT_EQ(TextOf("lblLogs"), "[START]\nsuccess= True\n[END]\navailable= True\nisFailedRequest= True");
}

}  // namespace
