// Where a map's text comes from, and which of them are trusted.
#include "core/ciphers/ConvertUtil.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/platform/WebTransport.h"
#include "entry/Playing.h"
#include "model/G.h"
#include "model/records/DMap.h"
#include "scenes/MapDataLoader.h"
#include "support/Disasters.h"
#include "support/LocalServer.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"

using namespace testing;
using ConvertUtil::MD5;

namespace {

// Loads maps through the loader from three places: packaged content, a copy on disk, and a
// download. A map is asked for by its id and hash, and what the callback delivers is collected,
// with an empty value standing for failure. Most tests replace the network with a script that
// counts requests, so they can tell whether a map came from a copy or was fetched again. The game
// is started up to the login first, and it has to be restarted on disk before that.
struct MapLoading : Playing {
    using Text = std::optional<std::string>;

    MapLoading() {
        RestartOnDisk();
        Start("Title");
        Until("opened login");
    }

    // Returns without waiting and forgets earlier deliveries, so a test can look at what happens
    // before the answer.
    void Ask(int id, const std::string& hash) {
        delivered.clear();
        MapDataLoader::LoadStageMap(DMap(Dict{{"id", id}, {"file", "hill"}, {"hash", hash}}),
                                    [this](const Text& text) { delivered.push_back(text); });
    }

    Text Load(int id, const std::string& hash) {
        Ask(id, hash);
        // A failure is delivered too, as an empty value, so this ends for good and bad maps alike.
        RunUntil([&] { return !delivered.empty(); });
        return delivered.at(0);
    }

    // Answers any request with the same body, whatever its address. Without a body the request is
    // counted but gets no answer.
    void Host(std::optional<std::string> body) {
        engine::WebTransport::Get().script = [this, body](const engine::WebRequest&) {
            ++downloads;
            return body ? std::optional(engine::WebAnswer::FromServer(200, *body)) : std::nullopt;
        };
    }

    // The tests hash just the text inside, not the JSON around it.
    static std::string Blocks(const std::string& text) { return R"({"blocks": ")" + text + "\"}"; }

    std::vector<Text> delivered;
    int downloads = 0;
};

TEST_F(MapLoading, ThePackageServesAnyMapWithoutAHashAndItsOwnMapsWithTheRightOne) {
    Host(Blocks("remote"));
    PutContent("stage/2", "two");
    PutContent("stage/977", "seventy-seven");
    EXPECT_EQ(Load(977, ""), "seventy-seven");
    EXPECT_EQ(Load(978, ""), std::nullopt);

    // The copy on disk does not match the hash, but the packaged text does, so nothing is
    // downloaded. The next hash fits neither of them.
    engine::Files::Write("stage/2", "an older download");
    EXPECT_EQ(Load(2, MD5("two")), "two");
    EXPECT_EQ(downloads, 0);
    EXPECT_EQ(Load(2, MD5("remote")), "remote");
    EXPECT_EQ(downloads, 1);
}

TEST_F(MapLoading, AMapIsDownloadedFromARealServerOnceAndAgainWhenItsCopyIsDamaged) {
    LocalServer server;
    const std::string url = server.Serve("/maps/hill.json", {{.body = Blocks("hill")}});
    // Cuts the address off before the folder, since the loader puts the rest of the path together
    // itself.
    G.CDN_HOST = url.substr(0, url.find("maps/"));
    EXPECT_EQ(Load(977, MD5("hill")), "hill");
    EXPECT_EQ(Load(977, MD5("hill")), "hill");
    EXPECT_EQ(server.heard().size(), 1u);

    engine::Files::Write("stage/977", "torn");
    // A record with nothing but the id is enough to find the copy.
    MapDataLoader::DropStageMapCopy(DMap(Dict{{"id", 977}}));
    EXPECT_EQ(Load(977, MD5("hill")), "hill");
}

TEST_F(MapLoading, AWrongDownloadIsNeitherDeliveredNorKept) {
    // A text with another hash, no blocks at all, and blocks that are a list instead of text.
    for (const std::string& body : {Blocks("another map"), std::string("{}"), std::string(R"({"blocks": [1]})")}) {
        Host(body);
        EXPECT_EQ(Load(977, MD5("hill")), std::nullopt) << body;
        // A rejected text must not stay on disk, where a later load could take it up.
        EXPECT_FALSE(engine::Files::Exists("stage/977"));
        EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("hill.json")));
    }
}

TEST_F(MapLoading, ADownloadThatCouldNotBeWrittenDoesNotVouchForTheOldCopy) {
    const std::string text(100'000, 'x');
    Host(Blocks(text));
    engine::Files::Write("stage/977", "old");
    {
        // The disk fills up halfway through the write and has room again after this block. The map
        // is still delivered, but the second load has to fetch it anew.
        const FullDisk disk(text.size() / 2);
        // Compared this way, a failure does not print 100,000 characters.
        EXPECT_TRUE(Load(977, MD5(text)) == text);
    }
    EXPECT_TRUE(Load(977, MD5(text)) == text);
    EXPECT_EQ(downloads, 2);
}

TEST_F(MapLoading, RubbishIsExplainedAndThenReported) {
    Host("<html>");
    Ask(977, MD5("hill"));
    RunSeconds(2);
    // The answer is held back for as long as the error popup is open, and comes with the click on
    // OK.
    EXPECT_THAT(delivered, IsEmpty());
    PopupControl::GetTopErrorPopup()->OnClick_OK();
    EXPECT_THAT(delivered, ElementsAre(std::nullopt));
}

TEST_F(MapLoading, WhoeverWillNotWaitForASilentHostOrANetworkIsTakenToTheTitle) {
    for (bool isOnline : {true, false}) {
        Host(std::nullopt);
        engine::Device::Get().isOnline = isOnline;
        Ask(977, MD5("hill"));
        RunUntil([] { return PopupControl::HasRetryConfirmPopup(); });
        RunSeconds(1);
        // The silent script goes before the refusal, so that it does not meet the requests that
        // follow.
        engine::WebTransport::Get().script = {};
        PopupControl::GetTopErrorPopup()->OnClick_No();
        // Waiting for the scene forgets the events before it, so the login below is the one of the
        // new title.
        Until("scene Title");
        Until("opened login");
        EXPECT_THAT(TakeComplaints(), Contains(HasSubstr("hill.json")));
    }
}

}  // namespace
