/*
 * Tests the static service fronts for ads, purchases, analytics, social sign-in, sharing and
 * vibration by making simulated engine services succeed, refuse, fail or lag. A test sets an
 * outcome or delay on a singleton such as AdNetwork or Store, calls the front with an Ear, runs
 * simulated time and reads Heard(), which joins answers and notes in the order they came. Heard()
 * and CountEvents() start afresh once read, so an expectation covers what happened since the
 * previous one. The analytics tests compare recorded text lines instead.
 */
#include "Boot.h"
#include "ServiceTesting.h"
#include "constants/Constants.h"
#include "engine/assets/Templates.h"
#include "engine/platform/Device.h"
#include "engine/platform/WebTransfer.h"
#include "engine/platform/services/Analytics.h"
#include "engine/render/Texture.h"
#include "engine/ui/Toggle.h"
#include "enginekit/device/DeviceUtil.h"
#include "model/DRequestParam.h"
#include "model/settings/GameSettings.h"
#include "server/balance/Basics.h"
#include "services/ads/AdControl.h"
#include "services/ads/AdServiceEditor.h"
#include "services/ads/AdServiceMobile.h"
#include "services/analytics/AnalyticControl.h"
#include "services/analytics/AnalyticHelper.h"
#include "services/analytics/EventAnalyticsImpl.h"
#include "services/analytics/MultiAnalyticsImpl.h"
#include "services/analytics/PlatformAnalyticsImpl.h"
#include "services/device/VibrationPlayUI.h"
#include "services/social/SocialAchieveKeys.h"
#include "services/social/SocialControlBridge.h"
#include "services/social/SocialRanks.h"
#include "services/social/SocialShare.h"
#include "services/store/IAPControl.h"
#include "services/store/StoreSettings.h"
#include "storage/EncryptedPrefs.h"
#include "storage/StreamingAssetUtil.h"
#include "ui/kit/tweens/TweenLabelCounter.h"

using namespace Zelkin;
using engine::AdNetwork;
using engine::Device;
using engine::GameServices;
using engine::Outcome;
using engine::Responder;
using engine::Store;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Ads : public ServiceTest {
protected:
    static void Start() { AdControl::Init(Constants::AD_OPTIONS(), false, true, false, {}); }

    AdNetwork& network = AdNetwork::Get();
};

// Refusals are answered inside the call, whereas the answer to Init needs frames: "offline no" is
// heard ahead of "started yes" although Init was called first.
TEST_F(Ads, NothingShowsBeforeTheStartOrOffline) {
    AdControl::ShowRewardVideo(Ear("without a service"), 5);
    EXPECT_FALSE(AdControl::onOpenedAd() || AdControl::CanShowRewardVideo());
    AdControl::SetImpl(std::make_shared<AdServiceMobile>());
    AdControl::ShowRewardVideo(Ear("not started"), 5);
    AdControl::Init({}, false, true, false, Ear("started"));
    EXPECT_TRUE(AdControl::available());
    Device::Get().isOnline = false;
    EXPECT_FALSE(AdControl::available());
    AdControl::ShowInterstitial(Ear("offline"), 5);
    RunSeconds(1);
    EXPECT_EQ(Heard(), "without a service no, not started no, offline no, started yes");
    EXPECT_EQ(CountEvents("ad "), 0);
}

TEST_F(Ads, EveryWayThatAnAdCanGoGivesOneResult) {
    using enum Outcome;
    // The delays are in seconds. A reward may trail the end of a video a little: 0.3 s later still
    // counts, 0.7 s later does not.
    struct Case {
        bool isVideo;
        Outcome loading, showing;
        double loadDelay, rewardDelay;
        const char* result;
    };
    // The limit is 5 s, so loading for 4.8 s succeeds and for 5.2 s does not. A refused showing
    // costs a video its reward, but an interstitial still answers yes.
    const Case cases[] = {
        {true, done, done, 0, 0, "yes"},     {true, done, done, 4.8, 0, "yes"}, {true, done, done, 5.2, 0, "no"},
        {true, done, done, 0, 0.3, "yes"},   {true, done, done, 0, 0.7, "no"},  {true, done, refused, 0, 0, "no"},
        {true, done, failed, 0, 0, "no"},    {true, failed, done, 0, 0, "no"},  {false, done, done, 0, 0, "yes"},
        {false, done, refused, 0, 0, "yes"}, {false, done, failed, 0, 0, "no"}, {false, done, done, 5.2, 0, "no"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(&each - cases);
        // Drops the service of the row before, so that an ad it has loaded ahead cannot answer for
        // this row.
        AdControl::SetImpl(nullptr);
        Start();
        network.loading.outcome = each.loading;
        network.loading.delay = each.loadDelay;
        network.showing.outcome = each.showing;
        network.showing.delay = 6;  // an ad may be longer than the time-out
        network.rewarding.delay = each.rewardDelay;
        (each.isVideo ? AdControl::ShowRewardVideo : AdControl::ShowInterstitial)(Ear(), 5);
        // Longer than the slowest row, 5.2 s of loading plus 6 s of showing, so that a late second
        // answer would be heard too.
        RunSeconds(20);
        EXPECT_EQ(Heard(), each.result);
        // The two kinds of ad keep separate time-out flags, and a failed loading sets neither.
        EXPECT_EQ(AdControl::isRequestVideoTimeout(), each.isVideo && each.loadDelay > 5);
        EXPECT_EQ(AdControl::isRequestInterstitialTimeout(), !each.isVideo && each.loadDelay > 5);
    }
}

TEST_F(Ads, TheNextAdIsLoadedAheadAndEarnsItsOwnReward) {
    Start();
    network.loading.delay = 2;
    AdControl::onOpenedAd()->AddListener([&](float elapsed) { Note("opened after " + std::to_string(int(elapsed))); });
    AdControl::ShowRewardVideo(Ear(), 5);
    // Loading takes 2 s; the rest leaves time to load the next ad, which is why the second request
    // below can answer within 1 s.
    RunSeconds(5);
    EXPECT_EQ(Heard(), "opened after 2, yes");

    // The second video ends without a reward, so a yes here would be the first one's reward
    // carried over.
    network.showing.outcome = Outcome::refused;
    AdControl::ShowRewardVideo(Ear(), 5);
    RunSeconds(1);
    EXPECT_EQ(Heard(), "no");
}

TEST_F(Ads, ARequestThatIsReplacedFetchedOverOrCancelledHearsNothing) {
    Start();
    AdControl::ShowRewardVideo(Ear("replaced"), 5);
    AdControl::ShowRewardVideo(Ear("second"), 5);
    // The other kind of ad does not displace the pending video "second"; it is the fetch below
    // that silences this callback.
    AdControl::ShowInterstitial(Ear("fetched over"), 5);
    AdControl::FetchInterstitial();
    RunSeconds(1);
    AdControl::ShowRewardVideo(Ear("cancelled"), 5);
    AdControl::CancelRewardVideo();
    // Outlasts the 5 s limit, so that a time-out reported for the cancelled request would show up
    // in the text.
    RunSeconds(6);
    EXPECT_EQ(Heard(), "second yes");
}

TEST_F(Ads, ConsentMattersWhereTheLawAsksForIt) {
    AdServiceMobile service;
    // Before the country is DE, a refusal changes nothing: the request gets no extra entry and the
    // network is told nothing, hence nullopt rather than false.
    service.SetGDPRConsent(false);
    EXPECT_THAT(service.CreateAdRequest(), IsEmpty());
    EXPECT_EQ(network.hasConsent, std::nullopt);

    Device::Get().country = "DE";
    DeviceUtil::GetCountryCode(true);
    // With DE as the country, the stored 2 makes the request carry npa=1, which asks for ads that
    // are not personalised.
    EncryptedPrefs::SetInt("_GDPR_CONSENT", 2);
    EXPECT_THAT(service.CreateAdRequest(), ElementsAre(testing::Pair("npa", "1")));
    // With the check off, the stored 2 no longer counts: the entry is gone and the network is told
    // that consent is given.
    service.Init({}, false, /*checkGDPRConsent=*/false, false, {});
    EXPECT_THAT(service.CreateAdRequest(), IsEmpty());
    EXPECT_EQ(network.hasConsent, true);
}

TEST_F(Ads, TheBannerWaitsForItsDelayInBothServices) {
    const std::shared_ptr<AdServiceImpl> services[] = {std::make_shared<AdServiceMobile>(),
                                                       std::make_shared<AdServiceEditor>()};
    const auto isVisibleAfter = [](double seconds) {
        RunSeconds(seconds);
        return AdControl::isVisibleBanner();
    };
    for (const auto& service : services) {
        // The first turn ends with the no-ads purchase set, yet the second must show its banner,
        // so the mark may not outlast this Init with a new service.
        AdControl::Init(service, {}, false, true, false, {});
        AdControl::SetFirstBannerDelay(3);
        AdControl::ShowBanner();
        // Hiding during the delay has to cancel the pending banner: at 4 s the delay of 3 s is
        // over and still nothing may appear.
        AdControl::HideBanner();
        EXPECT_FALSE(isVisibleAfter(4));

        AdControl::SetFirstBannerDelay(3);
        AdControl::ShowBanner();
        EXPECT_FALSE(isVisibleAfter(1));
        EXPECT_TRUE(isVisibleAfter(3));
        AdControl::HideBanner();
        EXPECT_FALSE(AdControl::isVisibleBanner());
        // After the first banner has appeared, a later one comes without any delay.
        AdControl::ShowBanner();
        EXPECT_TRUE(AdControl::isVisibleBanner());

        AdControl::SetNoAdsPurchased(true);
        AdControl::HideBanner(true);
        AdControl::ShowBanner();
        EXPECT_FALSE(isVisibleAfter(1));
    }
    // The service of the last turn is still installed with its no-ads purchase, which does not
    // stop a reward video.
    AdControl::ShowRewardVideo(Ear("editor"), 5);
    RunSeconds(0.6);
    EXPECT_EQ(Heard(), "editor yes");
}

class Purchases : public ServiceTest {
protected:
    // The second callback of Init notes products that arrive without a purchase waiting for them;
    // two frames let the store open.
    void Open() {
        IAPControl::Init({}, [this](const std::string& id) { Note("restored " + id); });
        RunFrames(2);
    }

    Store& store = Store::Get();
};

TEST_F(Purchases, TheStoreListsWhatTheServerSells) {
    Open();
    Texts sold{"no_ads"};
    for (const auto& ids : {Balance::PROD_PACK_SID, Balance::PROD_CUBE_SID})
        sold.insert(sold.end(), ids.begin(), ids.end());
    Texts listed;
    for (const engine::Product& product : store.products) {
        listed.push_back(product.id);
        EXPECT_NE(IAPControl::GetLocalizedPrice(product.id), "");
    }
    EXPECT_EQ(listed, sold);
    // The price is kept in the preferences, from where it can be shown while the store is still
    // closed.
    EXPECT_EQ(EncryptedPrefs::GetString("_PRODUCT_PRICE_no_ads"), "$2.99");
    EXPECT_EQ(DeviceUtil::GetCurrencyCode(), "USD");
}

// The store needs 15 s, but the wait ends at about 13 s: nothing is said at 12.9 s, the failure is
// heard by 13.1 s, and the opening at 15 s is used without a second report.
TEST_F(Purchases, ASlowStoreIsReportedOnceAndMayStillOpen) {
    EncryptedPrefs::SetString("_PRODUCT_PRICE_no_ads", "3 shells");
    store.opening.delay = 15;
    IAPControl::Init(Ear("first"), {});
    IAPControl::Init(Ear("second"), {});
    // Buying from a store that is not open yet is refused instead of being queued.
    IAPControl::Purchase("no_ads", Ear("bought"));
    RunSeconds(12.9);
    EXPECT_EQ(Heard(), "bought no");
    RunSeconds(0.2);
    EXPECT_EQ(Heard(), "second no");
    EXPECT_FALSE(IAPControl::isInitialized());
    EXPECT_EQ(IAPControl::GetLocalizedPrice("no_ads"), "3 shells");
    RunSeconds(2);
    EXPECT_EQ(Heard(), "");
    EXPECT_TRUE(IAPControl::canUse());
    EXPECT_EQ(IAPControl::GetLocalizedPrice("no_ads"), "$2.99");
}

// A purchase takes the outcome and delay that stand in store.buying when it is called, which lets
// two purchases under way end differently.
TEST_F(Purchases, OnlyItsOwnProductEndsAPurchase) {
    Open();
    IAPControl::Purchase("cash_001", Ear("small"));
    store.buying.outcome = Outcome::refused;
    store.buying.delay = 1;
    IAPControl::Purchase("cash_006", Ear("large"));
    RunSeconds(2);
    // cash_001 succeeds while cash_006 is awaited, so it goes to the restore callback instead of
    // "small", and the paid product is not lost.
    EXPECT_EQ(Heard(), "restored cash_001, large no");

    IAPControl::Purchase("cash_001", Ear("small"));
    store.buying.outcome = Outcome::done;
    IAPControl::Purchase("cash_006", Ear("large"));
    RunSeconds(2);
    // The refusal of cash_001 is dropped altogether, and cash_006 still ends with its own answer.
    EXPECT_EQ(Heard(), "large yes");
}

TEST_F(Purchases, AFailureIsReportedToTheServerFirstWhenTheSettingsSaySo) {
    StoreSettings& settings = StoreSettings::instance();
    settings.useServer = true;
    settings.reportErrorUri = "https://plimbo.example/report";
    settings.requestHeaders = {{"Key", "old"}, {"Key", "new"}};
    // Plays the server. Its note lands in the same text as the buyer's answer, so "new, no" proves
    // both that the later of two equal header keys wins and that the report goes out first.
    engine::WebTransport::Get().script = [&](const engine::WebRequest& request) {
        Note(request.headers.at("Key"));
        EXPECT_THAT(request.form->Encode().body, testing::HasSubstr("pid=no_ads&reason=UserCancelled"));
        return engine::WebAnswer::FromServer(200, "{}");
    };
    Open();
    store.buying.outcome = Outcome::refused;
    IAPControl::Purchase("no_ads", Ear());
    RunSeconds(1);
    EXPECT_EQ(Heard(), "new, no");
}

TEST_F(Purchases, WhatIsOwnedComesAgainOnlyWhenAskedForOnApplesPlatforms) {
    Open();
    IAPControl::Purchase("no_ads", Ear("bought"));
    RunFrames(2);
    store.Open(store.products, {});  // as the next start does
    // On the default platform, restoring answers no and hands over nothing, even though no_ads is
    // owned.
    IAPControl::RestorePurchases(Ear("here"));
    RunFrames(2);
    Device::Get().platform = engine::Platform::macPlayer;
    IAPControl::RestorePurchases(Ear("there"));
    RunSeconds(1);
    // A store that stays silent must still lead to an answer, which comes within the 14 s run
    // below.
    store.restoring.delay = Responder::Never;
    IAPControl::RestorePurchases(Ear("silent"));
    RunSeconds(14);
    EXPECT_EQ(Heard(), "bought yes, here no, restored no_ads, there yes, silent no");
}

std::vector<std::string> Reports() {
    return engine::Analytics::Get().lines();
}

// Compares the full record, so order, spelling and number formats count, and so does the absence
// of "too early", which was sent before Init.
TEST(Analytics, SpeaksTheVocabularyOfTheService) {
    using namespace AnalyticControl;
    using namespace AnalyticHelper;
    TrackBuy("too early", 1);
    Init(Constants::ANALYTIC_OPTIONS());
    DeviceUtil::SetCurrencyCode("EUR");
    TrackBuy("COIN_CUSTOM", 120);
    TrackUse("KEY_1", 1, "7");
    TrackWatchAdsComplete("REVIVE", AnalyticTexts{{"code", "7"}});
    // Scores are written with two decimals, 1234.5 as 1234.50, and the price below with four, 2.99
    // as 2.9900.
    TrackPlayingEnd(7, 1234.5f, false);
    // An empty currency is filled with the device's, set to EUR above.
    TrackPurchasing("no_ads", 2.99f, "");
    TrackTutorialStart(3);
    // A whole number loses its fraction, so 3.0 becomes 3, and a null becomes an empty text.
    TrackCustomEvent("MIXED", Dict{{"n", 3.0}, {"none", nullptr}});
    RecordCustomException("Exception", "boom", "");
    ReportRewardAdEnd("spin", false);
    ReportInterstitialAd(InterstitialAdLocations::levelup_even);
    ReportGameContinue(12, ContinueTypes::ad);
    EXPECT_EQ(
        Reports(),
        (std::vector<std::string>{
            R"(event BUY cid="COIN_CUSTOM" amount="120")", R"(event USE cid="KEY_1" success="1" where="7" amount="1")",
            R"(event WATCH_COMPLETE code="7" cid="REVIVE")",
            R"(event GAME_CLEAR cid="PLAYING_7" success="0" score="1234.50")",
            R"(event PURCHASING cid="no_ads" price="2.9900" currency="EUR")",
            R"(event TUTORIAL_COMPLETE cid="TUTO_SE_3" success="0")", R"(event MIXED n="3" none="")",
            R"(error ERROR_CLIENT message="CUSTOM_EXCEPTION" class="Exception: boom" cid="CUSTOM_EXCEPTION" where="Exception: boom")",
            R"(event AD_END name="spin" success="0")", R"(event VIDEO_CLICK name="levelup_even")",
            R"(event STAGE_CONTINUE stage="12" name="ad")"}));
    EXPECT_THAT(TakeComplaints(), ElementsAre(testing::HasSubstr("Exception: boom")));
}

TEST(Analytics, EveryReportKeepsTheWordsThatItIsCountedBy) {
    using namespace AnalyticControl;
    Init(Constants::ANALYTIC_OPTIONS());
    DeviceUtil::SetCurrencyCode("EUR");
    // Plain function pointers are enough because the lambdas capture nothing. A currency of "-"
    // falls back to the device's EUR just as an empty one does.
    const std::pair<void (*)(), const char*> reports[] = {
        {[] { SetUserId("7", "Mia"); }, R"(user id="7")"},
        {[] { TrackLogin("7", ""); }, R"(event LOGIN user_id="7")"},
        {[] { TrackView("shop", "cubes"); }, R"(event PAGE_VIEW cid="shop" extra="cubes")"},
        {[] { TrackSocial("invite", 2); }, R"(event SOCIAL cid="invite" amount="2")"},
        {[] { TrackPromotionClickDownload("boats"); }, R"(event PROMOTION_CLICK cid="boats")"},
        {[] { TrackPromotionInstalled("boats"); }, R"(event PROMOTION_INSTALLED cid="boats")"},
        {[] { TrackWatchAds("SPIN"); }, R"(event WATCH cid="SPIN")"},
        {[] { TrackWatchAdsComplete("SPIN"); }, R"(event WATCH_COMPLETE cid="SPIN")"},
        {[] { TrackBuyComplete("KEY_1", 1); }, R"(event BUY_COMPLETE cid="KEY_1" success="1" amount="1")"},
        {[] { TrackPurchaseComplete("no_ads", 2.5f, "-"); },
         R"(payment no_ads quantity="1" price="2.5" currency="EUR")"},
        {[] { TrackTutorial(3); }, R"(event TUTORIAL_COMPLETE cid="TUTO_3" success="1")"},
        {[] { TrackTutorialEnd(3); }, R"(event TUTORIAL_COMPLETE cid="TUTO_SE_3" success="1")"},
        {[] { TrackPlaying(7); }, R"(event GAME_PLAYING cid="PLAYING_7" success="1")"},
        {[] { TrackPlayingStart(7); }, R"(event GAME_PLAYING cid="PLAYING_7")"},
        {[] { AnalyticHelper::ReportTutorialAction(AnalyticHelper::TutorialTypes::first_move, true); },
         R"(event TUTORIAL_START type="first_move")"},
        {[] { AnalyticHelper::ReportReviewAction(AnalyticHelper::ReviewActions::star3); },
         R"(event REVIEW_ACTION button="star3")"},
    };
    for (const auto& [report, line] : reports) {
        report();
        EXPECT_EQ(Reports().back(), line);
    }
}

// Calls made before the back end is ready fare differently: the login is lost, while the client
// error still reaches the crash log.
TEST(Analytics, ThePlatformsBackEndDropsEventsUntilItIsReady) {
    AnalyticControl::Init(std::make_shared<PlatformAnalyticsImpl>(), {});
    AnalyticControl::TrackLogin("early", "5");
    AnalyticControl::TrackClientError("7", "here", "why");
    RunFrames(2);
    AnalyticControl::TrackLogin("1", "5");
    AnalyticControl::TrackView("shop", "cubes");
    AnalyticControl::TrackPurchaseComplete("no_ads", 2.5f, "");
    // One login writes three lines and one view two, since user property, crash user and screen
    // are recorded beside the events. An empty currency stays empty here.
    EXPECT_THAT(Reports(), ElementsAre(R"(crash-log text="here:: 7:: why")", R"(property platform="5")",
                                       R"(event LOGIN user_id="1" platform="5")", R"(crash-user id="1")",
                                       R"(screen shop class="cubes")", R"(event PAGE_VIEW cid="shop" extra="cubes")",
                                       R"(event PURCHASING productId="no_ads" price="2.5" currency="")"));
}

TEST(Analytics, EachOfSeveralBackEndsGetsItsOwnKindOfParameters) {
    struct Valued : AnalyticsImpl {
        using AnalyticsImpl::TrackWatchAds;
        AnalyticParameterType parameterType() const override { return AnalyticParameterType::StringObject; }
        // Overriding one overload would hide the others of that name, which the using-declaration
        // above keeps callable.
        void TrackWatchAds(Text, Dict parameters) override { got = parameters; }
        Dict got;
    };
    auto valued = std::make_shared<Valued>();
    MultiAnalyticsImpl all;
    all.AddImpl(std::make_shared<EventAnalyticsImpl>()).AddImpl(valued);
    all.TrackWatchAds("SPIN", AnalyticTexts{{"code", "7"}});
    EXPECT_EQ(valued->got, (Dict{{"code", "7"}, {"cid", "SPIN"}}));
    EXPECT_THAT(Reports(), ElementsAre(R"(event WATCH code="7" cid="SPIN")"));
}

class Social : public ServiceTest {
protected:
    GameServices& services = GameServices::Get();
};

TEST_F(Social, SigningInAndOutChangesWhoThePlayerIs) {
    using Param = DRequestDefaultParam;
    Param::AD_ID = "device";
    EXPECT_EQ(SocialControlBridge::userName(), "User#");
    SocialControlBridge::LoginOrLogout(Ear("replaced"));
    // Comes before any frame has run, so it replaces the callback of the sign-in under way rather
    // than signing out.
    SocialControlBridge::LoginOrLogout(Ear("in"));
    RunFrames(4);
    EXPECT_EQ(SocialControl::type() + SocialControlBridge::userName() + Param::PF_ID, "7Player");
    EXPECT_TRUE(SocialControl::isLogInSuccessed());
    services.player.name = "Uninitialized";
    EXPECT_EQ(SocialControlBridge::userName(), "ME");

    SocialControlBridge::LoginOrLogout(Ear("out"));
    // Signing out is done when the call returns, with no frames run. The joined text then ends in
    // the value given to AD_ID.
    EXPECT_EQ(SocialControl::type() + SocialControlBridge::userName() + Param::PF_ID, "99User#0000001device");
    SocialControl::Check(Ear("first check"));
    RunFrames(2);
    SocialControl::Logout({});
    SocialControl::Check(Ear("later check"));
    EXPECT_EQ(Heard(), "in yes, out yes, first check yes, later check no");
    EXPECT_EQ(EncryptedPrefs::GetInt("_SOCIAL_FIRST_LOGIN"), 2);
}

TEST_F(Social, ASlowSignInFailsOnceAndMayStillGoThrough) {
    // The first delay is not reset, so both steps take 15 s in the second turn; being ready at
    // 16.1 s shows that they are not spent one after the other.
    for (Responder* slow : {&Device::Get().advertising, &services.signingIn}) {
        slow->delay = 15;
        SocialControl::RegistLoginHandle([this] { Note("begun"); }, Ear("handle"));
        SocialControl::Login(Ear());
        RunSeconds(13.1);
        // The registered handle is told of the failure before the caller of Login.
        EXPECT_EQ(Heard(), "begun, handle no, no");
        RunSeconds(3);
        EXPECT_EQ(Heard(), "");
        EXPECT_TRUE(SocialControl::canUse());
        SocialControl::Logout({});
    }
}

TEST_F(Social, ScoresCountOnlyWhenSignedInAndComeBackFromTheCloud) {
    const std::string board = SocialAchieveKeys::LEADER_STAR_TOTAL();
    // Dropped while signed out: 99 would beat the 12 sent later, but must not appear on the board.
    SocialControlBridge::SetScore(LeaderboardType::StarTotalNum, 99);
    // Answers yes without recording anything, as the empty achievements at the end show.
    SocialControlBridge::UpdateAchievement("stars_30", 0, 100, 0, Ear("signed out"));
    SocialControlBridge::ShowLeaderboard(Ear("shown"));
    RunFrames(4);
    EXPECT_EQ(CountEvents("leaderboards"), 1);
    SocialControlBridge::SetScore(LeaderboardType::StarTotalNum, 12);
    RunFrames(2);

    SocialControl::Logout({});
    // Empties the scores at the service, so the 12 read below must have been put back by the
    // second sign-in from a copy kept elsewhere.
    services.bestScores.clear();
    SocialControl::Login({});
    RunFrames(2);
    SocialControl::LoadScores(board, [&](const std::vector<SocialControl::UserRank>& ranks) {
        for (const auto& row : ranks) Note(fmt::format("{}. {} {}", row.rank, row.name, row.score));
    });
    RunFrames(4);
    EXPECT_EQ(Heard(), "signed out yes, shown yes, 1. Player 12");
    EXPECT_THAT(services.achievements, IsEmpty());
}

// Only found profiles are kept: the "nobody" for local-player before signing in does not stick,
// while the profile found later is still known after signing out.
TEST_F(Social, AProfileIsLoadedOnceAndKnownAfterwards) {
    const auto load = [this](const char* uid) {
        SocialControl::LoadProfile(uid, [this](const auto& profile) { Note(profile ? profile->name : "nobody"); });
        RunFrames(2);
    };
    load("local-player");
    SocialControl::Login({});
    RunFrames(4);
    for (const char* uid : {"local-player", "stranger"}) load(uid);
    SocialControl::Logout({});
    load("local-player");
    EXPECT_EQ(Heard(), "nobody, Player, nobody, Player");
}

TEST_F(Social, PagesAreFetchedOneAtATime) {
    SocialControl::Login({});
    RunFrames(4);
    const auto page = [this](const char* name) { return [this, name](const auto&) { Note(name); }; };
    // The first fetch of b is put off, the second is dropped because one is already under way, and
    // a is already loaded, so it is answered at once and heard before b.
    SocialRanks::Fetch("a", 1, 10, [&](const auto&) {
        SocialRanks::Fetch("b", 1, 10, page("b"));
        SocialRanks::Fetch("b", 1, 10, page("b again"));
        SocialRanks::Fetch("a", 1, 10, page("a kept"));
    });
    EXPECT_EQ(Heard(), "a kept, b");
}

TEST_F(Social, APlatformThatSharesFilesGetsThePictureAsAPng) {
    struct ByFile : SocialShareImpl {
        using SocialShareImpl::Share;
        void Share(const engine::Texture& image, const std::string& message, const std::string&) override {
            WriteImage(image, message + ".png");
        }
    };
    const engine::Texture picture(engine::Image(3, 2));
    SocialShare::Share(picture, "score");
    // The default implementation writes no file, which makes the file found below the work of
    // ByFile.
    EXPECT_FALSE(StreamingAssetUtil::IsExists("score.png"));

    SocialShare::impl() = std::make_unique<ByFile>();
    SocialShare::Share(picture, "score");
    const std::string png = StreamingAssetUtil::ReadBytes("score.png", false).value();
    EXPECT_EQ(engine::Image::Decode(png, "score").value().width(), 3);
}

class Vibration : public ServiceTest {
protected:
    static Ref<Object> Make(const std::string& fields) {
        // The name depends on the fields, so that different sets get templates of their own and do
        // not pick up one written earlier.
        const std::string name = "Buzzer" + std::to_string(std::hash<std::string>()(fields));
        PutContent("templates/" + name + ".yaml",
                   "components: {Toggle: , Zelkin.VibrationPlayUI: {target: HEAVY, " + fields + "}}");
        const Ref<Object> made = engine::Templates::Load(name)->Instantiate();
        RunFrames(2);
        return made;
    }
    int Buzzes() { return CountEvents("haptic heavy"); }
};

TEST_F(Vibration, RepeatsUntilItIsCountedOutOrHidden) {
    Make("repeat: true, repeatAmount: 3, repeatDuration: 0.2")->Send("OnClick");
    EXPECT_EQ(Buzzes(), 1);
    RunSeconds(2);
    // The buzz at the click and two repeats make up the three of repeatAmount.
    EXPECT_EQ(Buzzes(), 2);

    const Ref<Object> endless = Make("trigger: OnActivate, repeat: true, repeatDuration: 0.2");
    RunSeconds(2);
    // 2 s at 0.2 s apart give about 10; 9 leaves room for the length of a frame.
    EXPECT_GE(Buzzes(), 9);
    endless->SetActive(false);
    RunSeconds(1);
    EXPECT_EQ(Buzzes(), 0);
}

TEST_F(Vibration, HeedsTheSwitchTheButtonAndTheValue) {
    const Ref<Object> hovered = Make("trigger: OnMouseOver");
    // The repeated true and the final false add nothing, so these three messages give one buzz,
    // and the disabled toggle below gives none.
    for (bool isOver : {true, true, false}) hovered->Send("OnHover", isOver);
    hovered->Get<engine::Toggle>()->SetEnabled(false);
    hovered->Send("OnHover", true);
    EXPECT_EQ(Buzzes(), 1);

    const Ref<Object> changed = Make("trigger: OnChange, checkChangedValue: true");
    for (bool value : {true, false, true}) changed->Get<engine::Toggle>()->SetValue(value);
    VibrationControl::enabled = false;
    changed->Send("Play");
    EXPECT_EQ(Buzzes(), 2);
}

TEST_F(Vibration, MarksAReleaseTheEndOfATweenAndTheLastNumberOfACount) {
    const Ref<Object> button = Make("trigger: OnRelease");
    for (bool isDown : {true, false}) button->Send("OnPress", isDown);
    EXPECT_EQ(Buzzes(), 1);

    using Trigger = VibrationPlayUI::Trigger;
    // Both triggers must wait for the end of the count: silent at 0.7 s while the number still
    // runs, one buzz by 1.7 s. Numbers passed on the way do not count as changes.
    for (Trigger trigger : {Trigger::OnTweenFinished, Trigger::OnChange}) {
        const Ref<Object> counting = Object::Create("Counting");
        counting->Add<engine::Label>();
        TweenLabelCounter::Begin(*counting, 1, 0, 5);
        const auto buzzer = counting->Add<VibrationPlayUI>();
        buzzer->target = VibrationStyle::HEAVY;
        buzzer->trigger = trigger;
        buzzer->checkChangedValue = true;
        RunSeconds(0.7);
        EXPECT_EQ(Buzzes(), 0);
        RunSeconds(1);
        EXPECT_EQ(Buzzes(), 1);
    }
}

TEST(ExampleSite, AnswersOnThisMachineInTheNextFrame) {
    Boot();
    // Gives the status one frame after the request, so 0 means that no answer has come yet.
    const auto statusOf = [](const engine::WebRequest& request) {
        engine::WebTransfer transfer(request);
        RunFrames();
        return transfer.answer().status;
    };
    engine::WebForm ghost;
    ghost.AddFile("data", "run", "ghost");
    EXPECT_EQ(statusOf({"https://races.plimbo.example/upload.php", ghost}), 200);
    EXPECT_EQ(statusOf({"https://races.plimbo.example/ghost/other.zip"}), 404);
    // Upper case, a port and a query must not hide that the host ends in .example.
    EXPECT_EQ(statusOf({"http://ELSE.Example:8080?x"}), 404);
    // Here .example stands inside a longer host name, in the path or in the part before the @, so
    // the host is a real one and gets no local answer.
    for (const char* real : {"https://a.example.org/", "https://a.org/b.example", "https://a.example:1@b.org/"}) {
        EXPECT_EQ(statusOf({real}), 0) << real;
    }

    std::string announced;
    GameSettings::instance().FetchRaceDataFilename([&](bool, const std::string& name) { announced = name; });
    RunFrames(5);
    EXPECT_EQ(announced, GameSettings::instance().embededRaceDataFilename);
}

}  // namespace
