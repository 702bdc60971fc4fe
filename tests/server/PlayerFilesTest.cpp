#include "core/BuildSettings.h"
#include "core/ciphers/ConvertUtil.h"
#include "engine/base/Json.h"
#include "engine/platform/Files.h"
#include "engine/platform/MemoryFolder.h"
#include "server/state/PlayerFiles.h"
#include "server/state/RecordJson.h"
#include "support/Testing.h"

namespace Files = engine::Files;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr int NewYear2026 = 1767225600;

// As another build would read and write them: by the cipher's parts, not by what the server calls.
std::string Deciphered(const std::string& path) {
    return ConvertUtil::Decrypt(Files::Read(path).value(), BuildSettings::Get().dataKey, {}, true);
}

std::string Enciphered(std::string_view json) {
    return ConvertUtil::Encrypt(json, BuildSettings::Get().dataKey, {}, true);
}

struct StateFiles : testing::Test {
    StateFiles() { Files::Use(std::unique_ptr<engine::Folder>(folder)); }

    PlayerData Load() { return files.Load({"device"}, NewYear2026); }

    engine::MemoryFolder* folder = new engine::MemoryFolder;
    PlayerFiles files;
};

}  // namespace

TEST_F(StateFiles, ANewPlayersFilesHaveExactlyThisForm) {
    const PlayerData player = files.Load({""}, NewYear2026);
    EXPECT_TRUE(player.uAccountData.isNew);
    EXPECT_THAT(Files::List(""), testing::IsEmpty());

    files.Save(player);
    EXPECT_THAT(Files::List(""), ElementsAre("rad.dat", "rcr.dat", "rqt.dat", "rud.dat"));
    EXPECT_THAT(*Files::Read("rud.dat"), testing::MatchesRegex("[A-Za-z0-9_-]{22},,\\|[A-Za-z0-9_-]+,*"));
    EXPECT_EQ(
        Deciphered("rud.dat"),
        R"({"uid":"-645128748","status":"N","pt":"5","pid":"","stage":0,"stars":0,"coin":300,"bube":0,"cube":0,)"
        R"("key1":{"cnt":5,"at":0,"rem":0},"key2":{"cnt":5,"at":0,"rem":0},"key3":{"cnt":5,"at":0,"rem":0},)"
        R"("spin1D":{"cnt":1,"at":0,"rem":0},"spin4H":{"cnt":3,"at":0,"rem":0},"tbox1D":{"cnt":1,"at":0,"rem":0},)"
        R"("tbox4H":{"cnt":1,"at":0,"rem":0},"cube4H":{"cnt":5,"at":0,"rem":0},"cars":[1],"pets":[1],"car":1,"pet":1,)"
        R"("itemBooster1":{"cnt":0},"itemBooster2":{"cnt":0},"itemBooster3":{"cnt":0},"itemRevive":{"cnt":0},)"
        R"("itemRetryCrazy":{"cnt":0},"itemGatchaCar":{"cnt":0},"itemGatchaPet":{"cnt":0},)"
        R"("potCoin":{"cnt":0},"potCube":{"cnt":0},"potBube":{"cnt":0},"potBooster1":{"cnt":0},)"
        R"("potBooster2":{"cnt":0},"potBooster3":{"cnt":0},"potRevive":{"cnt":0},"potRetryCrazy":{"cnt":0},)"
        R"("luckyRewards":[],"week":1,"league":1,"score":0,"rank":-1,)"
        R"("raceNextStages":[30001,30002,30003,30004,30005,30006],"raceClaimedWeek":0,"raceEndTime":0,)"
        R"("raceSimulated":0,"raceAccessed":0,"raceRankSorted":false,"raceUsers":[],"raceTimes":[],"raceStarted":0,)"
        R"("tournamentNextStages":[30001,30002,30003,30004,30005,30006],"tournamentWait":-1,"tournamentAccessed":0,)"
        R"("tournamentStep":-1,"tournamentStages":[],"tournamentShuffle":0,"tournamentUsers":[],)"
        R"("tournamentResults":[],"tournamentClosed":false,"tournamentStarted":0,"visitYYMMDD":260101,)"
        R"("eventScore":0,"eventReward":-1,"eventClaim":-1,"purchasePackageIds":[],"eventShopKey":0,"usedCoupons":[]})");
    EXPECT_EQ(Deciphered("rad.dat"), "{}");
    EXPECT_EQ(Deciphered("rcr.dat"), "{}");
    EXPECT_EQ(
        Deciphered("rqt.dat"),
        R"({"progAdvClear":0,"progUnitCarGet":0,"progUnitPetGet":0,"progCraClear":0,"progStarTotal":0,"items":[]})");
}

TEST_F(StateFiles, NestedRecordsKeepTheirFormAndOrderAndReadBack) {
    PlayerData player = Load();
    player.uAccountData.luckyRewards = {{TYPE_REWARD::car, 7, 1, Dict{{"pid", 7}}}};
    player.uAccountData.raceUsers = {{1, 2, "kr", "\"별\",", 3, 4, 5, 6, 7, 8, 9, -10}};
    player.uAccountData.raceRankSorted = true;
    player.uAdvStageData.Update(12, true, 900, 4000, 2, 1);
    player.uAdvStageData.Update(3, false, 900, 4000, 2, 1);
    player.uCraStageData.Update(2, true, 4, 5, 6);
    player.uCraStageData.GetResult(1);
    player.uQuestData.items = {{69, 1, 0}};
    files.Save(player);

    EXPECT_THAT(Deciphered("rud.dat"), HasSubstr(R"("luckyRewards":[{"rt":41,"rp":7,"ra":1}])"));
    EXPECT_THAT(
        Deciphered("rud.dat"),
        HasSubstr(R"("raceRankSorted":true,"raceUsers":[{"dataIndex":1,"uid":2,"country":"kr","nick":"\"별\",",)"
                  R"("car":3,"pet":4,"cars":5,"pets":6,"stage":7,"stars":8,"racRank":9,"racScore":-10}])"));
    EXPECT_EQ(Deciphered("rad.dat"), R"({"12":{"a":900,"b":4000,"c":2,"d":1},"3":{"a":0,"b":999999,"c":0,"d":0}})");
    EXPECT_EQ(Deciphered("rcr.dat"), R"({"2":{"a":1,"b":4,"c":5,"d":6},"1":{"a":0,"b":0,"c":0,"d":0}})");
    EXPECT_THAT(Deciphered("rqt.dat"), HasSubstr(R"("items":[{"id":69,"clear":1,"close":0}])"));

    const PlayerData read = Load();
    EXPECT_FALSE(read.uAccountData.isNew);
    EXPECT_EQ(RecordJson::Write(read.uAccountData), Deciphered("rud.dat"));
    EXPECT_EQ(RecordJson::Write(read.uCraStageData.crazyResults), Deciphered("rcr.dat"));
    EXPECT_EQ(RecordJson::Write(read.uQuestData), Deciphered("rqt.dat"));
    EXPECT_EQ(read.uAdvStageData.ToJsonForResponse(), (List{"12:2:1", "3:0:0"}));
}

TEST_F(StateFiles, MissingMembersReadAsThoseOfAnEmptyRecord) {
    Files::Write("rud.dat", Enciphered(R"({"cube":9,"fromALaterBuild":[1]})"));
    Files::Write("rad.dat", Enciphered(R"({"5":{"a":"70","c":""}})"));
    const PlayerData player = Load();
    EXPECT_EQ(RecordJson::Write(player.uAccountData), RecordJson::Write(UAccountData{.cube = 9}));
    EXPECT_EQ(RecordJson::Write(player.uAdvStageData.stages), R"({"5":{"a":70,"b":999999,"c":0,"d":0}})");
}

TEST_F(StateFiles, OnlyWhatHasChangedIsWrittenAndAFailedWriteIsMadeUpFor) {
    PlayerData player = Load();
    files.Save(player);
    const auto quests = Files::Read("rqt.dat");
    files.Save(Load());
    files.Save(Load());
    EXPECT_EQ(folder->writeCount, 2);  // the second was of the spare files

    player.uAccountData.coin = 1;
    player.uAdvStageData.Update(1, true, 5, 5, 1, 0);
    files.Save(player);
    EXPECT_EQ(Files::Read("rqt.dat"), quests);  // a new write would have drawn a new vector

    player.uAccountData.coin = 2;
    folder->failure = "the disk is full";
    files.Save(player);
    EXPECT_THAT(TakeComplaints(), testing::Contains(HasSubstr("the disk is full")));
    folder->failure = "";
    files.Save(player);
    EXPECT_THAT(Deciphered("rud.dat"), HasSubstr(R"("coin":2,)"));
    EXPECT_NE(Deciphered("rad.dat"), "{}");

    files.Clear();
    EXPECT_TRUE(Load().uAccountData.isNew);
    EXPECT_THAT(Files::List(""), testing::IsEmpty());
    files.Save(player);
    EXPECT_EQ(Files::List("").size(), 4u);
}

TEST_F(StateFiles, DeletedOnesAreWrittenAgain) {
    PlayerData player = Load();
    files.Save(player);
    for (const char* path : PlayerFiles::Paths) Files::Remove(path);
    player.uAccountData.coin = 1;
    files.Save(player);
    EXPECT_EQ(Files::List("").size(), 4u);
}

TEST_F(StateFiles, ThoseOfABuildWithAnotherKeyAreLeftAlone) {
    for (const char* path : PlayerFiles::Paths) {
        Files::Write(path, ConvertUtil::Encrypt("{}", std::string(32, 'k'), {}, true));
    }
    EXPECT_THROW(Load(), engine::FileError);
    EXPECT_THAT(Files::List(""), ElementsAre("rad.dat", "rcr.dat", "rqt.dat", "rud.dat"));
}

TEST_F(StateFiles, TheLastFourThatWereSoundComeBackTogether) {
    PlayerData good = Load();
    good.uAccountData.coin = 5000;
    good.uAdvStageData.Update(150, true, 100, 100, 2, 0);
    PlayerData later = good;
    later.uAccountData.coin = 4000;
    later.uQuestData.progAdvClear = 1;

    for (const std::string path : PlayerFiles::Paths) {
        for (bool isLost : {true, false}) {
            files.Save(good);
            Load();
            files.Save(later);
            const std::string torn = Files::Read(path)->substr(0, 30);
            isLost ? Files::Remove(path) : Files::Write(path, torn);

            for (int start = 0; start < 2; ++start) {
                const PlayerData player = Load();
                EXPECT_EQ(std::tuple(player.uAccountData.coin, player.uAdvStageData.GetResult(150).star,
                                     player.uQuestData.progAdvClear),
                          std::tuple(5000, 2, 0))
                    << path;
                EXPECT_EQ(TakeComplaints().empty(), start == 1);
            }
            EXPECT_EQ(Files::Read(path + ".damaged"), isLost ? std::nullopt : std::optional(torn));
        }
    }
}

TEST_F(StateFiles, DamageInsideAMembersNameIsNoticed) {
    PlayerData player = Load();
    player.uQuestData = {.progAdvClear = 1, .progUnitCarGet = 2, .progUnitPetGet = 3, .progCraClear = 4};
    files.Save(player);
    Load();
    const std::string sound = Files::Read("rqt.dat").value();
    for (size_t at = sound.find('|') + 1; at < sound.size(); ++at) {
        std::string damaged = sound;
        damaged[at] = damaged[at] == 'A' ? 'B' : 'A';  // sixteen bytes of the JSON are now anything
        Files::Write("rqt.dat", damaged);
        EXPECT_EQ(RecordJson::Write(Load().uQuestData), RecordJson::Write(player.uQuestData)) << at;
    }
    TakeComplaints();
}

TEST_F(StateFiles, WhenTheSparesAreNotWholeADamagedFileStillGetsItsOwn) {
    PlayerData player = Load();
    player.uAccountData.coin = 5000;
    files.Save(player);
    Load();
    player.uAdvStageData.Update(8, true, 100, 100, 2, 0);
    files.Save(player);

    Files::Write("rud.dat", "torn");
    Files::Write("spare/rqt.dat", "torn");
    player = Load();
    EXPECT_EQ(player.uAccountData.coin, 5000);
    EXPECT_EQ(player.uAdvStageData.GetResult(8).star, 2);
}

TEST_F(StateFiles, SoundFilesLoadThoughTheSparesCannotBeRead) {
    struct BadSectors : engine::MemoryFolder {
        std::optional<std::string> Read(const std::string& name) const override {
            if (name.starts_with("spare/")) throw engine::FileError("read", name, "Input/output error");
            return MemoryFolder::Read(name);
        }
    };
    PlayerData player = Load();
    Files::Use(std::make_unique<BadSectors>());
    player.uAccountData.coin = 5000;
    files.Save(player);
    EXPECT_EQ(Load().uAccountData.coin, 5000);
}

TEST_F(StateFiles, WithoutSparesADamagedFileIsKeptAsideAndOnlyItsRecordStartsAnew) {
    PlayerData saved = Load();
    saved.uAccountData.coin = 5000;
    saved.uAdvStageData.Update(8, true, 100, 100, 2, 0);
    saved.uAccountData.UpdateAdventureProgress(saved.uAdvStageData);
    saved.uQuestData.progAdvClear = 1;

    const std::string sound = Enciphered(RecordJson::Write(saved.uAccountData));
    for (const std::string path : {"rud.dat", "rad.dat", "rcr.dat", "rqt.dat"}) {
        for (const std::string& damage :
             {std::string(), std::string("\0\xff|", 3), sound.substr(0, sound.size() / 2), Enciphered("{\"coin\":"),
              Enciphered("[]"), Enciphered(R"({"coin":"x","progAdvClear":1e99})")}) {
            files.Save(saved);
            Files::Write(path, damage);
            const PlayerData player = Load();

            EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr(path + ".damaged")));
            EXPECT_EQ(Files::Read(path + ".damaged"), damage);
            EXPECT_FALSE(Files::Exists(path));
            EXPECT_EQ(player.uAccountData.coin, path == "rud.dat" ? 300 : 5000);
            EXPECT_EQ(player.uAccountData.stage, 8);
            EXPECT_EQ(player.uAdvStageData.GetResult(8).star, path == "rad.dat" ? 0 : 2);
            EXPECT_EQ(player.uQuestData.progAdvClear, path == "rqt.dat" ? 0 : 1);
            Files::Remove(path + ".damaged");
        }
    }
}

TEST(PlayerAccount, TheClientIsShownCountersByTheirRewardNumbers) {
    UAccountData account = UAccountData::Create({}, NewYear2026);
    account.IncrItemCount(TYPE_REWARD::petGatchaTicket, 4);
    for (int amount : {80, 50}) account.IncrPot(TYPE_REWARD::coin, amount, {{TYPE_REWARD::coin, 100}});
    account.IncrPot(TYPE_REWARD::revive, 7, {});
    account.IncrPot(TYPE_REWARD::key1, 7, {});
    EXPECT_THAT(engine::ToJson(account.ToJson("Pip")),
                testing::EndsWith(R"("usedCoupons":[],"nick":"Pip","regen":{"11":{"cnt":1,"at":0,"rem":0},)"
                                  R"("12":{"cnt":3,"at":0,"rem":0},"13":{"cnt":1,"at":0,"rem":0},)"
                                  R"("14":{"cnt":1,"at":0,"rem":0},"15":{"cnt":5,"at":0,"rem":0}},)"
                                  R"("item":{"21":0,"22":0,"23":0,"24":0,"25":0,"63":0,"64":4},)"
                                  R"("pot":{"1":100,"2":0,"3":0,"21":0,"22":0,"23":0,"24":7,"25":0}})"));
}
