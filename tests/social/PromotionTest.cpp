/*
 * Runs the cross promotion against a scripted web host: first the list of promoted games by
 * itself, then the widget that plays a game's clip and leads to its page in the store.
 * PromotionHost answers requests with a clip or the list and counts both, which lets the tests
 * tell a download from a cached copy. ThePromotionList drives PromotionControl directly and
 * forgets the loaded data before a load. ThePromotion puts the same host behind a Visit, places
 * the widget on the screen and collects the results it announces.
 */
#include "Boot.h"
#include "Company.h"
#include "core/ciphers/ConvertUtil.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/platform/WebTransport.h"
#include "engine/platform/services/Analytics.h"
#include "flow/cloud/GameData.h"
#include "model/settings/GameSettings.h"
#include "panels/social/promotion/WidgetCrossPromotion.h"
#include "scenes/entry/SceneTitle.h"
#include "storage/EncryptedPrefs.h"
#include "storage/transfer/RequestUtil.h"

using testing::ElementsAre;
using testing::IsEmpty;
namespace Files = engine::Files;
namespace Promotions = Zelkin::PromotionControl;

namespace {

/// Has a list at every address that ends in no clip.
struct PromotionHost {
    void Serve() {
        // The script reads the answers and counters through this at the time of a request. A test
        // can therefore change them between requests, and the fixture has to outlive the last one.
        engine::WebTransport::Get().script = [this](const engine::WebRequest& request) {
            const bool isClip = request.url.find(".mp4") != std::string::npos;
            ++(isClip ? clipsAsked : listsAsked);
            // An empty list is served as a 404, and a clip that has been reset as no answer at
            // all.
            return isClip ? clip : engine::WebAnswer::FromServer(list.empty() ? 404 : 200, list);
        };
    }

    std::string list;
    std::optional<engine::WebAnswer> clip = engine::WebAnswer::FromServer(200, "film");
    int listsAsked = 0, clipsAsked = 0;
};

struct ThePromotionList : testing::Test, PromotionHost {
    ThePromotionList() {
        Boot();
        Serve();
    }

    /// As a new session would.
    bool Load(const std::string& text, const std::string& url = "") {
        list = text;
        // Without this, data left from the load before could satisfy the check.
        Promotions::hasData() = false;
        std::optional<bool> answer;
        // The count of lists asked so far ends the address, 0 and then 1 and so on, so a new load
        // does not meet the cached file of an earlier one.
        Promotions::CheckData(url.empty() ? "https://host.test/" + std::to_string(listsAsked) : url,
                              [&](bool success) { answer = success; });
        RunSeconds(0.5);
        // Throws if the callback has not come within the half second, so silence is not mistaken
        // for a refusal.
        return answer.value();
    }
};

struct ThePromotion : testing::Test, PromotionHost {
    ThePromotion() {
        GameSettings::instance().useCrossPromotion = true;
        // The clip's address has "../" in both its path and its query, to show that neither gets
        // into the local file name. The space and ampersand in the id test the escaping of the
        // store link.
        list =
            R"({"p": [{"a": "toy.boats", "i": "boats & co", "n": "Boats", "c": "https://host.test/../clip.mp4?v=../2"}]})";
        Serve();
    }

    WidgetCrossPromotion& SwitchOn() {
        auto& widget = Place<WidgetCrossPromotion>("Scene/Widgets/CrossPromotion");
        // Switching the widget on starts its work, so the panel, the location and the listener
        // have to be in place before that.
        widget.panel = PopupControl::FindRootUI();
        widget.location = "test";
        widget.onInitialized().AddListener([this](bool success) { outcomes.push_back(success); });
        widget.object().SetActive(true);
        RunSeconds(1);
        return widget;
    }

    // Counts over all the lines the log holds, so the expected number grows from one showing to
    // the next.
    static int Reports(const std::string& part) {
        return std::ranges::count_if(engine::Analytics::Get().lines(),
                                     [&](const std::string& line) { return line.find(part) != std::string::npos; });
    }

    Visit visit;
    std::vector<bool> outcomes;
};

}  // namespace

TEST_F(ThePromotionList, IsRefusedWhenItIsDamagedOrNamesNoOtherGame) {
    const std::string own = engine::Device::Get().program.packageName;
    // The cases run from an empty answer and a web page through wrong types and entries with
    // nothing to use to this game's own package name. The last one is 100000 open brackets, which
    // a parser that calls itself for each level could not survive.
    for (const std::string& text : std::vector<std::string>{
             "", "<html>", "[]", "{}", R"({"p": []})", R"({"p": [3]})", R"({"p": [{"a": "x"}, {"w": 1.5}]})",
             R"({"p": [{"r": "click"}]})", R"({"p": [{"a": ")" + own + R"("}]})", std::string(100000, '[')}) {
        EXPECT_FALSE(Load(text)) << text.substr(0, 60);
        EXPECT_FALSE(Promotions::Get(false) || Promotions::GetNotInstalled() || Promotions::GetAll(true));
    }
    EXPECT_EQ(Zelkin::EncryptedPrefs::GetString(Promotions::PROMOTION_URL), "");
}

TEST_F(ThePromotionList, IsDownloadedOnceADayAndOnlyTheLastGoodOneIsKept) {
    const std::string text = R"({"p": [{"i": 5}]})", monday = "https://host.test/?c=1",
                      tuesday = "https://host.test/?c=2";
    const auto isKept = [](const std::string& url) {
        return Files::Exists(Zelkin::RequestUtil::GetCacheFilepath(url));
    };
    // The second load of the same address is met by the kept copy, so two loads make one request.
    EXPECT_TRUE(Load(text, monday) && Load(text, monday));
    EXPECT_EQ(listsAsked, 1);
    // The empty text makes the host answer 404 for the new address. Monday's file must outlast
    // that failure and go only when Tuesday's list has arrived.
    EXPECT_FALSE(Load("", tuesday));
    EXPECT_TRUE(isKept(monday));
    EXPECT_TRUE(Load(text, tuesday));
    EXPECT_TRUE(isKept(tuesday) && !isKept(monday));
    // The id stands in the list as the number 5 and is found by the text "5".
    EXPECT_TRUE(Promotions::Get("5"));
}

TEST_F(ThePromotionList, PicksByWeightHoweverLargeTheWeights) {
    // A weight of 300 beside 100 gives 0.75, with the negative one counting for nothing. The two
    // weights of 2147483647 add up to more than an int can hold and must still share evenly.
    const std::pair<const char*, double> cases[] = {
        {R"({"p": [{"i": "a", "w": 300}, {"i": "b", "w": 100}, {"i": "c", "w": -5000}]})", 0.75},
        {R"({"p": [{"i": "a", "w": 2147483647}, {"i": "b", "w": 2147483647}]})", 0.5},
    };
    for (const auto& [text, share] : cases) {
        ASSERT_TRUE(Load(text));
        int first = 0;
        for (int i = 0; i < 2000; ++i) first += Promotions::Get(false)->appId == "a";
        // For 2000 picks at one half, the standard deviation is about 0.011, so 0.06 leaves chance
        // more than five of them.
        EXPECT_NEAR(first / 2000.0, share, 0.06);
    }
}

TEST_F(ThePromotionList, KnowsWhatIsInstalled) {
    ASSERT_TRUE(Load(R"({"p": [{"i": "a", "r": 2, "e": "x"}, {"i": "b", "r": 2}]})"));
    EXPECT_EQ(Promotions::GetAll(Zelkin::PromotionReward::Install)->size(), 2u);
    EXPECT_EQ(Promotions::GetAll(Zelkin::PromotionReward::Install, false)->size(), 1u);
    // Installed games drop out of the pick: with "a" on the device "b" is left, and with both
    // there is nothing.
    engine::Device::Get().otherPackages = {"a"};
    EXPECT_EQ(Promotions::Get(true)->appId, "b");
    engine::Device::Get().otherPackages = {"a", "b"};
    EXPECT_FALSE(Promotions::Get(true));
    // Both games are still installed, but an entry without "r" is offered all the same.
    ASSERT_TRUE(Load(R"({"p": [{"i": "a"}]})"));
    EXPECT_TRUE(Promotions::Get(true));
}

TEST_F(ThePromotion, DownloadsItsClipOnceUnderANameOfItsOwnAndLeadsToTheStore) {
    // The local name is made from the bare file name, without path or query.
    const std::string file = Zelkin::ConvertUtil::MD5("clip.mp4") + ".mp4";
    for (int shown : {1, 2}) {
        const WidgetCrossPromotion& widget = SwitchOn();
        EXPECT_TRUE(Shows(widget.texVideo) && widget.video->isPlaying());
        EXPECT_EQ(widget.video->url, Files::FullPath(file));
        EXPECT_EQ(widget.lblTitle->text(), "Boats");
        EXPECT_EQ(Reports("toy.boats"), shown);
    }
    EXPECT_EQ(Files::Read(file), "film");
    // One list and one clip, although the widget was shown twice.
    EXPECT_EQ(listsAsked + clipsAsked, 2);
    EXPECT_THAT(outcomes, ElementsAre(true, true));

    visit.Tap("CrossPromotion/Frame");
    // "boats & co" has to be escaped, or its ampersand would start another parameter of the link.
    visit.Until("open market://details?id=boats%20%26%20co");
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST_F(ThePromotion, PicksAgainEachTimeItComesBack) {
    WidgetCrossPromotion& widget = SwitchOn();
    Promotions::infos()[0].appName = "Planes";
    widget.object().SetActive(false);
    widget.object().SetActive(true);
    // No time has run since the widget came back, so the new pick must show at once from the list
    // already loaded.
    EXPECT_EQ(widget.lblTitle->text(), "Planes");
}

TEST_F(ThePromotion, StandsOnTheTitle) {
    visit.Restart(0, Visit::StopAt::title);
    // Set again after the restart and before the widget is switched on, so that the new session
    // has both the setting and the host.
    GameSettings::instance().useCrossPromotion = true;
    Serve();
    engine::Scene::FindComponent<SceneTitle>()->crossPromotion->SetActive(true);
    RunSeconds(1);
    EXPECT_EQ(Visit::TextOf("Frame/lblTitle"), "Boats");
}

TEST_F(ThePromotion, NeverPlaysALateClipUnderTheNextPicksName) {
    // The first clip fails, so no file is kept and the next showing has to download again.
    clip = engine::WebAnswer::FromServer(404);
    WidgetCrossPromotion& widget = SwitchOn();
    clip = engine::WebAnswer::FromServer(200, "film");
    widget.Show({}, false);
    // The pick changes before any time has run, while the clip for the showing above is still on
    // its way. When both arrive, the later pick's must be the one that plays.
    Promotions::infos()[0] = {.appName = "Planes", .vidClip = "https://host.test/planes.mp4"};
    widget.Show({}, false);
    RunSeconds(1);
    EXPECT_EQ(widget.lblTitle->text(), "Planes");
    EXPECT_THAT(widget.video->url, testing::HasSubstr(Zelkin::ConvertUtil::MD5("planes.mp4")));
    // The overtaken showing leaves no report of its own.
    EXPECT_EQ(Reports("name=\"test\""), 1);
}

TEST_F(ThePromotion, OpensOnlyWebAndStoreLinks) {
    WidgetCrossPromotion& widget = SwitchOn();
    // With no app id the click has to follow appLink.
    Promotions::infos()[0].appId = "";
    for (const std::string link :
         {"https://boats.test/", "file:///etc/passwd", "mailto:a@b.test", "--help", "httpx:y"}) {
        Promotions::infos()[0].appLink = link;
        widget.Show({}, false);
        widget.Click();
        // One link of the five is for the web; "httpx:y" would slip past a check that looked for
        // "http" alone.
        const bool isWeb = link.starts_with("https:");
        EXPECT_EQ(visit.Heard("open " + link), isWeb) << link;
        EXPECT_EQ(Visit::Complaints().empty(), isWeb) << link;
    }
}

TEST_F(ThePromotion, StaysHiddenWithoutAListOrAClipAndTriesAgainWhenSwitchedOn) {
    // Takes the good list aside and leaves an empty one, which the host serves as a 404.
    const std::string good = std::exchange(list, "");
    WidgetCrossPromotion& widget = SwitchOn();
    list = good;
    // This time the list arrives, but the clip comes with a success code and no content, which
    // must count as a failure too.
    clip->body = "";
    // The widget switched itself off after the first failure, so this starts it afresh.
    widget.object().SetActive(true);
    RunSeconds(1);
    EXPECT_THAT(outcomes, ElementsAre(false, false));
    EXPECT_EQ(clipsAsked, 1);
    EXPECT_FALSE(widget.object().activeSelf());
}

TEST_F(ThePromotion, IsSilentWhenItsPanelGoesDuringTheDownload) {
    // The clip's request gets no answer, so the widget is destroyed while still waiting for it.
    clip.reset();
    SwitchOn().DestroyWithScene();
    RunSeconds(30);
    EXPECT_EQ(clipsAsked, 1);
    EXPECT_THAT(outcomes, IsEmpty());
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST_F(ThePromotion, AsksNobodyWhenItIsOffOrAdsAreBoughtAway) {
    GameSettings::instance().useCrossPromotion = false;
    EXPECT_FALSE(Shows(SwitchOn().texVideo));
    GameSettings::instance().useCrossPromotion = true;
    GameData::instance().SetPurchasedNoAds();
    EXPECT_FALSE(Shows(SwitchOn().texVideo));
    // The widget must give up before it asks the host, whether the setting is off or the player
    // has bought the ads away.
    EXPECT_EQ(listsAsked, 0);
}
