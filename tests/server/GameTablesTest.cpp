/*
 * Builds small game tables in the flatbuffers format, puts them in place of the packaged one and
 * checks what loading makes of them. One source of valid values is packaged as it is, or spoiled
 * in one respect so that loading must fail with a fitting message. Loading keeps a working copy,
 * which hides a newly packaged table until the stored version changes. The last test examines the
 * odds in the real tables instead.
 */
#include "engine/base/Json.h"
#include "server/balance/Basics.h"
#include "server/balance/GameTables.h"
#include "server/balance/Shops.h"
#include "storage/EncryptedPrefs.h"
#include "storage/GameTable_generated.h"
#include "support/Testing.h"

namespace Mek = Zelkin::Mek;
namespace Wire = Mek::Wire;
using engine::ToJson;

namespace {

/// The least that the server accepts, with one stage and one car whose values all differ.
struct Source {
    // Writes the table bottom up: flatbuffers wants vectors and nested tables finished before the
    // root's builder is opened, so new parts must be created above that point.
    void Package() const {
        flatbuffers::FlatBufferBuilder builder;
        const std::vector ids{1};
        const std::vector<Mek::CReward> rewards{{1, 2, 3}};
        const auto ladder = Wire::CreateQuestDirect(builder, &ids, &limits, &rewards);
        const auto playKeys = builder.CreateVectorOfStructs(gameKeys);
        const auto tickets = builder.CreateVectorOfStructs(
            std::vector<Mek::CKeySetting>{{11, 1, 1, 9}, {12, 1, 1, 9}, {13, 1, 1, 9}, {14, 1, 1, 9}, {15, 1, 1, 9}});
        // The values count from 1 to 15, except that the eighth is 4: a mission kind that is kept
        // negated, so the test sees -4.
        const auto stages = builder.CreateVectorOfStructs(
            std::vector<Mek::CAdventureStage>{{1, 2, 3, 4, 5, 6, 7, 4, 9, 10, 11, 12, 13, 14, 15}});
        // An empty car leaves its entry, keyed 20, without a stat, which loading must report as
        // missing.
        const auto cars = builder.CreateVector(std::vector{Wire::CreateKCars(builder, 20, car ? &*car : nullptr)});

        Wire::GameTableBuilder root(builder);
        root.add_GameKeys(playKeys);
        root.add_ItemKeys(tickets);
        root.add_Quest1(ladder);
        root.add_Quest2(ladder);
        root.add_Quest3(ladder);
        root.add_Quest5(ladder);
        if (hasLastLadder) root.add_Quest6(ladder);
        root.add_AdvStages(stages);
        root.add_Cars(cars);
        Wire::FinishGameTableBuffer(builder, root.Finish());
        PutContent("GameTable.bytes", {reinterpret_cast<const char*>(builder.GetBufferPointer()), builder.GetSize()});
    }

    // Each key kind from 4 to 6 needs exactly one setting, and its last value must be positive.
    std::vector<Mek::CKeySetting> gameKeys{{4, 5, 1, 600}, {5, 5, 1, 600}, {6, 5, 1, 600}};
    std::vector<int> limits{10};
    bool hasLastLadder = true;
    std::optional<Mek::CCarStat> car{{20, 21, 4, 3, 3.5f, 6, 12}};
};

}  // namespace

TEST(GameTables, EveryValueLandsInItsField) {
    Source().Package();
    const GameTables tables = GameTables::LoadFB();
    const CAdventureStage& stage = tables.ADV_STAGES.at(0);
    EXPECT_THAT((std::array{stage.m, stage.s1, stage.s2, stage.s3, stage.mt, stage.mp}),
                testing::ElementsAre(1, 2, 3, 4, -4, 9));
    EXPECT_EQ(
        ToJson(ToJsonList(std::array{stage.lobbyReward(), stage.firstMissionReward(), stage.laterMissionReward()})),
        R"([{"rt":5,"rp":6,"ra":7},{"rt":10,"rp":11,"ra":12},{"rt":13,"rp":14,"ra":15}])");
    // The source gives this car seven values; speed, acceleration, fuel, gears and the other
    // numbers are not among them and come from loading.
    EXPECT_EQ(ToJson(tables.CAR_STATS.at(20).ToJson()),
              R"({"pid":20,"mid":21,"group":4,"grade":3,"spd":83,"acc":45,"fuel":6,"gear":[1.1,1,0.8,0.6,0.5],)"
              R"("penalty":[0.3,0,0],"feverSpd":3.5,"feverAcc":5,"feverDur":3,"feverRT":6,"feverRP":12})");
}

TEST(GameTables, TheWorkingCopyServesUntilTheVersionChanges) {
    EXPECT_EQ(std::ssize(GameTables::LoadFB().ADV_STAGES), Balance::LAST_STAGE);
    Source().Package();
    EXPECT_EQ(std::ssize(GameTables::LoadFB().ADV_STAGES), Balance::LAST_STAGE);
    // A different stored version makes the working copy stale, so the next load reads the package
    // with its single stage.
    Zelkin::EncryptedPrefs::SetInt("_FB_DATA_VERSION", 8);
    EXPECT_EQ(GameTables::LoadFB().ADV_STAGES.size(), 1u);
}

TEST(GameTables, ATableThatWouldBreakRequestsIsNotLoaded) {
    const std::pair<void (*)(Source&), std::string> faults[] = {
        {[](Source& source) {
             source.gameKeys.push_back({4, 5, 1, 600});
         },
         "the same key"},
        {[](Source& source) { source.gameKeys.pop_back(); }, "no setting"},
        {[](Source& source) {
             source.gameKeys[0] = {4, 5, 1, 0};
         },
         "not positive"},
        {[](Source& source) { source.limits.clear(); }, "incomplete"},
        {[](Source& source) { source.hasLastLadder = false; }, "missing"},
        {[](Source& source) { source.car.reset(); }, "missing"},
    };
    for (const auto& [spoil, reason] : faults) {
        Source source;
        spoil(source);
        source.Package();
        EXPECT_THAT([] { GameTables::LoadFB(); },
                    testing::ThrowsMessage<engine::FormatError>(testing::HasSubstr(reason)));
    }
}

TEST(PackagedTables, NoUnitIsLikelierToBeDrawnThanOneOfALowerGrade) {
    const auto check = [](const auto& units, int slot, std::set<int> gifts) {
        std::map<int, int> counts;
        // The comparison adds 1 or 0, so gifts do not count among the units that share a grade's
        // weight.
        for (const auto& [pid, unit] : units) counts[unit.grade] += !gifts.contains(pid);
        const auto odds = [&](int grade) {
            // The chance of one unit: a grade's weight of 300 over 10 units would give 30 each.
            // Grades start at 1 and the weights at index 0.
            return double(Balance::GATCHA_SLOT_REWARD_WEIGHTS().at(slot).at(grade - 1)) / counts[grade];
        };
        for (int grade = 2; grade <= 4; ++grade) EXPECT_LE(odds(grade), odds(grade - 1)) << slot << " " << grade;
    };
    const GameTables tables = GameTables::LoadFB();
    check(tables.CAR_STATS, 1, {1, 16});
    check(tables.PET_STATS, 2, {1, 2});
}
