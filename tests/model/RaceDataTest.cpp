// The game settings' addresses, and the download of race ghosts.
#include "engine/platform/Files.h"
#include "engine/platform/MemoryFolder.h"
#include "engine/platform/WebTransport.h"
#include "model/RaceData.h"
#include "model/settings/GameSettings.h"
#include "support/RaceArchives.h"
#include "support/Testing.h"
#include "support/Zip.h"

namespace Files = engine::Files;
using engine::WebAnswer;
using testing::ElementsAre;

namespace {

// The recursion has no limit and max() needs all rows, so not even a first row ever arrives. The
// alias gives the column a name that also suits the view built from this text further down.
constexpr char Endless[] =
    "WITH RECURSIVE n(x) AS (SELECT 1 UNION ALL SELECT x + 1 FROM n) SELECT max(x) AS quick_check FROM n";

struct RaceDownload : testing::Test {
    RaceDownload() { settings.raceHost = "http://races.test/ghost"; }

    /// None when it fails.
    std::optional<std::string> Fetch(void (GameSettings::*fetch)(GameSettings::OnFetched) const, std::string body,
                                     int status = 200) {
        // The script refers to the arguments of Fetch, so the request has to be made and answered
        // before Fetch returns. The next call replaces it.
        engine::WebTransport::Get().script = [&](const engine::WebRequest& request) {
            asked = request.url;
            return WebAnswer::FromServer(status, body);
        };
        // Answers are collected in a list so that a callback that comes twice, or not at all, is
        // noticed.
        std::vector<std::optional<std::string>> answers;
        (settings.*fetch)([&](bool ok, const std::string& result) {
            // Success has to bring a text, and a failure must not hand over a partial one.
            EXPECT_EQ(ok, !result.empty());
            answers.push_back(ok ? std::optional(result) : std::nullopt);
        });
        RunSeconds(5);
        EXPECT_EQ(answers.size(), 1u);
        return answers.at(0);
    }
    auto FetchName(std::string body, int status = 200) {
        return Fetch(&GameSettings::FetchRaceDataFilename, std::move(body), status);
    }
    auto FetchData(std::string body, int status = 200) {
        return Fetch(&GameSettings::FetchRaceData, std::move(body), status);
    }

    // The settings are a single shared object. The reference is bound before the constructor's
    // body runs, which sets the host through it.
    GameSettings& settings = GameSettings::instance();
    std::string asked;
    // The tables and one ghost. Without that row the download is refused, as the last case below
    // shows.
    const std::string sound = Database(std::string(Ghosts) + OneGhost);
};

TEST_F(RaceDownload, OnlyAPlainNameIsTakenFromTheVersionFile) {
    // Blanks and line ends around the name are cut off, but a line break inside it, as in the list
    // below, makes it invalid.
    EXPECT_EQ(FetchName(" race_2026-01.b\r\n"), "race_2026-01.b");
    EXPECT_THAT(asked, testing::StartsWith("http://races.test/ghost/v1.txt?c=20260101"));
    // The name becomes part of the next address, so signs that would change the path or start a
    // query are refused. Dots are allowed within a name, but a name of two dots is not.
    for (std::string name : {"", " \n", "..", "../../admin", "a/b", "a?b", "a%2Fb", "<html>Sign in</html>", "a\nb"}) {
        EXPECT_EQ(FetchName(name), std::nullopt) << name;
    }
    // Each letter would be allowed here; it is the length that is refused.
    EXPECT_EQ(FetchName(std::string(500, 'a')), std::nullopt);
    EXPECT_EQ(FetchName("race_2", 404), std::nullopt);
}

TEST_F(RaceDownload, GivesTheLastFileOfTheArchive) {
    RaceData::remoteName.Set("race_2");
    // The folder entry comes last but is no file, so the one before it is taken. Its path inside
    // the archive plays no part in the result.
    EXPECT_EQ(FetchData(Zip({{"readme", "hello"}, {"../경주", sound}, {"folder/", ""}})), sound);
    EXPECT_EQ(asked, "http://races.test/ghost/race_2.zip");
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty());
    // The body is a good archive, and the status alone makes it fail.
    EXPECT_EQ(FetchData(Zip({{"race", sound}}), 404), std::nullopt);
    EXPECT_EQ(FetchData(""), std::nullopt);
}

TEST_F(RaceDownload, WhatIsNotASoundDatabaseOfGhostsIsRefused) {
    const std::string archive = Zip({{"race", sound}});
    // The additional table takes the end of the file, which is then overwritten. The ghosts stay
    // readable, so the damage is found by checking the whole database and not by reading them.
    std::string flipped = archive, torn = Database(std::string(Ghosts) + OneGhost + "CREATE TABLE more(x);");
    // Byte 60 lies behind the 30 bytes of a zip's local header and the four letters of the name.
    // The archive still opens, and the damage is noticed on unpacking.
    flipped[60] ^= 0x55;
    std::fill(torn.end() - 4096, torn.end(), '\x7F');
    const std::pair<std::string, const char*> cases[] = {
        {"<html>Sign in to this network</html>", "not a zip"},
        {archive.substr(0, archive.size() / 2), "not a zip"},
        {flipped, "archive is damaged"},
        {Zip({{"folder/", ""}}), "no file"},
        {Zip({{"race", sound}, {"last", ""}}), "not a database"},
        {Zip({{"race", sound + std::string(RaceData::MaxBytes, '\0')}}), "too large"},
        {Zip({{"race", torn}}), "database"},
        {Zip({{"race", Database("CREATE TABLE other(x)")}}), "no table"},
        {Zip({{"race", Database("CREATE VIEW ghosts AS SELECT 1")}}), "more than plain tables"},
        {Zip({{"race", Database(std::string(Ghosts) + "CREATE VIEW pragma_quick_check AS " + Endless)}}),
         "more than plain tables"},
        {Zip({{"race", Database(std::string(Ghosts) + "CREATE TABLE pragma_table_xinfo(x)")}}),
         "more than plain tables"},
        {Zip({{"race", Database("CREATE TABLE ghosts(id, stage, time, cid, pid, data AS (zeroblob(400000000)))")}}),
         "computed column"},
        {Zip({{"race", Database(std::string(Ghosts) + "INSERT INTO ghosts(data) VALUES (zeroblob(2000000))")}}),
         "too big"},
        {Zip({{"race", Database("CREATE TABLE ghosts(id); INSERT INTO ghosts VALUES (1)")}}), "no such column"},
        {Zip({{"race", Database(Ghosts)}}), "no ghosts"},
    };
    for (const auto& [body, reason] : cases) {
        EXPECT_EQ(FetchData(body), std::nullopt) << reason;
        // Taking the complaints also empties them, so exactly one belongs to each case.
        EXPECT_THAT(TakeComplaints(), ElementsAre(testing::HasSubstr(reason)));
    }
}

TEST_F(RaceDownload, NoStatementRunsForEverInADatabaseThatIsNotTrusted) {
    SQLiteConnection database;
    database.OpenUntrusted("race", sound);
    // The statement is broken off with an exception, and the connection must remain usable for the
    // next one.
    EXPECT_THROW(database.Query(Endless)->Read(), SqliteException);
    EXPECT_TRUE(database.Query("SELECT * FROM ghosts")->Read());
}

TEST(RaceData, TheNewNameIsNotedOnlyWhenTheFileIsInPlace) {
    // Files owns the folder from the next line on. The plain pointer is kept to switch failures on
    // and off and must not be deleted here.
    auto* folder = new engine::MemoryFolder;
    Files::Use(std::unique_ptr<engine::Folder>(folder));
    Files::Write("race", "old");
    RaceData::remoteName.Set("race_2");

    folder->failure = "the disk is full";
    EXPECT_FALSE(RaceData::Install("new"));
    // The file is written first and the name noted after it. The other way round, a full disk
    // would leave the old file under the new name.
    EXPECT_EQ(*Files::Read("race") + " " + RaceData::localName(), "old race_20210401");
    folder->failure = "";
    EXPECT_TRUE(RaceData::Install("new"));
    EXPECT_EQ(*Files::Read("race") + " " + RaceData::localName(), "new race_2");
}

TEST(GameSettings, TheCrossPromotionAddressFollowsItsSwitches) {
    GameSettings& settings = GameSettings::instance();
    const BuildSettings& build = BuildSettings::Get();
    EXPECT_EQ(settings.crossPromotionDataUrl(), "");  // as packaged
    settings.useCrossPromotion = true;
    EXPECT_EQ(settings.crossPromotionDataUrl(), build.promotionHost + "/common-m12.json?c=20260101");
    settings.useCrossPromotionTest = true;
    EXPECT_EQ(settings.crossPromotionDataUrl(),
              build.promotionTestHost + "/_crosspromotion/common-m12.json?c=20260101");
    // The test switch is still on, but it merely selects the host and path. Without the main
    // switch there is no address.
    settings.useCrossPromotion = false;
    EXPECT_EQ(settings.crossPromotionDataUrl(), "");
}

}  // namespace
