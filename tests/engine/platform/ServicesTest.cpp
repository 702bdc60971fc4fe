/*
 * Drives the desktop versions of the platform services, whose answers arrive as frames run and
 * follow outcomes the test has set. The services are shared objects reached through Get, so a test
 * sets outcomes and listeners, makes its calls and then runs frames. Installing with another data
 * folder plays a second device, with the cloud folder as the link between the two.
 */
#include "engine/platform/DesktopDevice.h"
#include "engine/platform/DiskFolder.h"
#include "engine/platform/Files.h"
#include "engine/platform/services/Ads.h"
#include "engine/platform/services/Analytics.h"
#include "engine/platform/services/Cloud.h"
#include "engine/platform/services/CloudSave.h"
#include "engine/platform/services/GameServices.h"
#include "engine/platform/services/Store.h"
#include "engine/time/Time.h"
#include "support/Testing.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Starts the program anew with this data folder and the one cloud.
void Install(const std::string& dataFolder) {
    // Comes before the folders are changed, because the end of a session can still write, as
    // analytics does, and that belongs in the old data folder.
    RestartSession();
    Files::Use(std::make_unique<DiskFolder>(ScratchFolder() / dataFolder));
    Cloud::Use(std::make_unique<DiskFolder>(ScratchFolder() / "cloud"));
}

}  // namespace

TEST(DesktopDevice, ReadsLocaleAndZoneFromTheEnvironment) {
    auto read = [](const char* locale, const char* zone) {
        setenv("LC_ALL", locale, true);
        setenv("TZ", zone, true);
        // Reads the environment here, so the variables can be removed before its fields are used.
        DesktopDevice device;
        unsetenv("LC_ALL");
        unsetenv("TZ");
        return device.language + " " + device.country + " " + device.timeZone;
    };
    // The encoding after the dot, the modifier after @, the leading colon and the zoneinfo path
    // are all cut off, and the locale C, which names no language, gives en US.
    EXPECT_EQ(read("pt_BR.UTF-8", ":America/Bahia"), "pt BR America/Bahia");
    EXPECT_EQ(read("de_DE@euro", "/usr/share/zoneinfo/Europe/Berlin"), "de DE Europe/Berlin");
    EXPECT_EQ(read("C.UTF-8", "UTC"), "en US UTC");
}

TEST(DesktopDevice, IsOnlineWithoutANetworkUnlessSwitchedOff) {
    DesktopDevice device;
    EXPECT_TRUE(device.program.isAlwaysOnline && device.IsNetworkReachable());
    device.isOnline = false;
    EXPECT_FALSE(device.IsNetworkReachable());
}

TEST(Responder, AnswersAfterItsDelayEvenWhileTimeStands) {
    Time::SetScale(0);
    Responder responder;
    responder.delay = 1;
    std::vector<Outcome> answers;
    responder.Answer([&](Outcome outcome) { answers.push_back(outcome); });
    // Set after the question, so it must not alter the answer already under way, which stays done.
    responder.outcome = Outcome::failed;
    RunSeconds(0.9);
    EXPECT_THAT(answers, IsEmpty());
    RunSeconds(0.2);
    EXPECT_THAT(answers, ElementsAre(Outcome::done));
}

TEST(Ads, EveryWayAFullScreenAdCanGo) {
    using enum Outcome;
    struct Case {
        AdFormat format;
        Outcome loading, showing;
        // With 0.3 the reward comes after the ad is closed; the half second run below covers it.
        double rewardDelay;
        std::string events;
    };
    // An ad that failed to load still reports failedToShow when shown, while an interstitial that
    // fails to show reports closed instead.
    const Case cases[] = {
        {AdFormat::rewarded, done, done, 0, "loaded opened rewarded closed "},
        {AdFormat::rewarded, done, done, 0.3, "loaded opened closed rewarded "},
        {AdFormat::rewarded, done, refused, 0, "loaded opened closed "},
        {AdFormat::rewarded, done, failed, 0, "loaded failedToShow "},
        {AdFormat::rewarded, failed, done, 0, "failedToLoad failedToShow "},
        {AdFormat::interstitial, done, done, 0, "loaded opened closed "},
        {AdFormat::interstitial, done, failed, 0, "loaded closed "},
    };
    for (const Case& each : cases) {
        AdNetwork::Get().loading.outcome = each.loading;
        AdNetwork::Get().showing.outcome = each.showing;
        AdNetwork::Get().rewarding.delay = each.rewardDelay;
        std::string events;
        Ad ad(each.format, "unit");
        ad.onEvent = [&](AdEvent event) { events += EnumName(event) + " "; };
        ad.Load();
        RunFrames();
        ad.Show();
        EXPECT_FALSE(ad.isLoaded());
        RunSeconds(0.5);
        EXPECT_EQ(events, each.events);
    }
}

TEST(Ads, AListenerMayDestroyItsAd) {
    auto ad = std::make_unique<Ad>(AdFormat::rewarded, "unit");
    ad->onEvent = [&](AdEvent event) {
        if (event == AdEvent::loaded) ad->Show();
        // Destroys the ad, and with it this very function, while it runs, so nothing may follow
        // here, and the ad must not touch itself after the call.
        if (event == AdEvent::rewarded) ad.reset();
    };
    ad->Load();
    RunFrames(3);
    EXPECT_FALSE(ad);
}

TEST(Store, WhatLastsIsDeliveredOnceOnEachInstallation) {
    std::vector<std::string> heard;
    auto open = [&](const std::string& dataFolder) {
        Install(dataFolder);
        Store::Get().onDelivered = [&](const Product& product) { heard.push_back(product.id); };
        Store::Get().onFailed = [&](const Product&, PurchaseFailure why) { heard.push_back(EnumName(why)); };
        Store::Get().Open({{"gems"}, {"quiet", ProductType::nonConsumable}, {"gold", ProductType::nonConsumable}}, {});
        RunFrames();
    };
    open("first");
    for (const char* id : {"gems", "quiet", "quiet", "nothing"}) Store::Get().Buy(id);
    // Holds for the gold alone; the purchases before it keep the outcome of their own time.
    Store::Get().buying.outcome = Outcome::refused;
    Store::Get().Buy("gold");
    RunFrames();
    EXPECT_THAT(heard, ElementsAre("gems", "quiet", "quiet", "ProductUnavailable", "UserCancelled"));

    heard.clear();
    open("second");
    open("second");
    open("first");
    // Only quiet was bought and lasts. The second folder hears of it at its first opening and not
    // again, and the first folder already had it.
    EXPECT_THAT(heard, ElementsAre("quiet"));
}

TEST(CloudSave, TravelsBetweenDataFoldersAndAFailedSaveChangesNothing) {
    Install("first");
    std::vector<bool> results;
    CloudSave::Get().onSaveComplete.Add([&](bool isSaved) { results.push_back(isSaved); });
    CloudSave::Get().variables["DATA"] = "three\n\"stars\"";
    CloudSave::Get().Save();
    // Both saves wait for the same frames, so the first must keep its own outcome and its own
    // values.
    CloudSave::Get().saving.outcome = Outcome::failed;
    CloudSave::Get().variables["DATA"] = "lost";
    CloudSave::Get().Save();
    RunFrames();

    Install("second");
    std::vector<std::string> changed;
    CloudSave::Get().onNewValues.Add([&](const std::vector<std::string>& names) { changed = names; });
    CloudSave::Get().onLoadComplete.Add([&](bool isLoaded) { results.push_back(isLoaded); });
    CloudSave::Get().Load();
    RunFrames();
    EXPECT_THAT(changed, ElementsAre("DATA"));
    EXPECT_EQ(CloudSave::Get().variables["DATA"], "three\n\"stars\"");

    WriteFile(ScratchFolder() / "cloud/save.json", "{\"DATA\":");
    CloudSave::Get().Load();
    RunFrames();
    EXPECT_THAT(results, ElementsAre(true, false, true, false));
    EXPECT_EQ(TakeComplaints().size(), 1u);
}

TEST(GameServices, KeepTheBestScoreOfASignedInPlayer) {
    GameServices& services = GameServices::Get();
    // Sent before signing in, so this 99 must not appear in the scores.
    services.SubmitScore("stars", 99, {});
    services.SignIn({});
    for (int score : {5, 8, 6}) services.SubmitScore("stars", score, {});
    std::vector<GameServices::Score> scores;
    services.LoadScores("stars", [&](const auto& loaded) { scores = loaded; });
    RunFrames();
    ASSERT_EQ(scores.size(), 1u);
    EXPECT_EQ(scores[0].value, 8);
}

TEST(Analytics, WritesItsLatestLinesWhenTheSessionEnds) {
    Install("data");
    for (size_t i = 0; i < Analytics::MostLines; ++i) Analytics::Get().LogEvent("OLD");
    // One more than the limit, so the oldest line goes. The line break in the value is written as
    // \n, which keeps an event on one line.
    Analytics::Get().LogEvent("BUY", {{"cid", "two\nlines"}, {"amount", "120"}});
    EXPECT_EQ(Analytics::Get().lines().size(), Analytics::MostLines);
    RestartSession();
    EXPECT_THAT(ReadFile(ScratchFolder() / "data/analytics.log"),
                testing::EndsWith("event OLD\nevent BUY cid=\"two\\nlines\" amount=\"120\"\n"));
}
