/*
 * Builds FlatBuffers tables in memory and reads them back through Mek::GameTable, to pin down the
 * byte layout, the accessors, keyed search and the handling of damage. SmallTable makes one fixed
 * table with deliberate gaps, which tests take either as raw bytes or already opened by
 * OpenSmallTable. EveryListHasItsOwnAccessors fills a table of its own, with a different number in
 * each list, so that mixed-up lists show. One test reads the table from the package instead and so
 * needs the packaged data.
 */
#include "engine/assets/Package.h"
#include "engine/base/Errors.h"
#include "storage/GameTable.h"
#include "storage/GameTable_generated.h"
#include "support/Testing.h"

namespace {

namespace Mek = Zelkin::Mek;
namespace Wire = Mek::Wire;
using Builder = flatbuffers::FlatBufferBuilder;
using testing::ElementsAre;
using testing::Optional;

// Ends the root table and adds the file identifier. The bytes are copied out with an explicit
// size, because the builder owns its buffer and the data contains zeros.
std::string Finish(Builder& builder, Wire::GameTableBuilder& root) {
    Wire::FinishGameTableBuffer(builder, root.Finish());
    return {reinterpret_cast<const char*>(builder.GetBufferPointer()), builder.GetSize()};
}

/// A little of each kind of field, with gaps: a quest ladder without limits, a rival without a country, a car without
/// stats.
std::string SmallTable() {
    // FlatBuffers cannot build one table inside another, so vectors and child tables are written
    // first and the root receives their offsets.
    Builder builder;
    auto keys = builder.CreateVectorOfStructs(std::vector<Mek::CKeySetting>{{-56, 5, 1, 600}});
    auto quest = Wire::CreateQuest(builder, builder.CreateVector(std::vector{7, 9}));
    auto rivals = builder.CreateVector(std::vector{Wire::CreateCFakeUserDirect(builder, 12, nullptr, "붕붕이"),
                                                   Wire::CreateCFakeUserDirect(builder, 13, "KR", "Bo")});
    Mek::CCarStat stat(20, 21, 4, 3, 3.5f, 3, 10);
    // Out of order on purpose: CreateVectorOfSortedTables sorts by key, so 30, -10, 20 is stored
    // as -10, 20, 30. Binary search needs that order.
    std::vector unsorted{Wire::CreateKCars(builder, 30), Wire::CreateKCars(builder, -10),
                         Wire::CreateKCars(builder, 20, &stat)};
    auto cars = builder.CreateVectorOfSortedTables(&unsorted);

    Wire::GameTableBuilder root(builder);
    root.add_GameKeys(keys);
    root.add_Quest5(quest);
    root.add_FakeUsers(rivals);
    root.add_Cars(cars);
    return Finish(builder, root);
}

Mek::GameTable OpenSmallTable() {
    return Mek::GameTable::GetRootAsGameTable(SmallTable());
}

TEST(GameTable, KeepsTheLayoutThatWorkingCopiesWereWrittenIn) {
    using Root = Wire::GameTable;
    // A vtable offset is 4 + 2 * the field's number, so 4 is field 0, 14 is field 5 and 52 is
    // field 24. Inserting or reordering fields shifts these numbers, and tables already written
    // would be read wrongly.
    EXPECT_THAT((std::vector<int>{Root::VT_SCORES, Root::VT_GATCHASLOT1, Root::VT_PRODCARPACKBUBES, Root::VT_QUEST2,
                                  Root::VT_QUEST1, Root::VT_ADVSTAGES, Root::VT_CARS, Root::VT_FAKEUSERS}),
                ElementsAre(4, 14, 26, 30, 38, 40, 48, 52));
    EXPECT_THAT((std::vector{sizeof(Mek::CAdventureStage), sizeof(Mek::CCrazyChapter), sizeof(Mek::CCarStat)}),
                ElementsAre(60, 52, 28));

    auto bytes = SmallTable();
    EXPECT_EQ(bytes.substr(4, 4), "ZMek");
    // The key setting {-56, 5, 1, 600} as stored: -56 is the single byte C8 with three bytes of
    // padding, then 5, 1 and 600 (0x258) follow as little-endian 32-bit numbers. The length 16 is
    // given because the literal contains zeros.
    EXPECT_THAT(bytes, testing::HasSubstr(std::string("\xC8\0\0\0\5\0\0\0\1\0\0\0\x58\2\0\0", 16)));
}

TEST(GameTable, ReadsBackWhatWasBuilt) {
    auto table = OpenSmallTable();
    EXPECT_EQ(table.GameKeys(0)->Type(), -56);
    EXPECT_EQ(table.Quest5()->IdsLength(), 2);
    EXPECT_EQ(table.Quest5()->Ids(1), 9);
    EXPECT_THAT(table.Quest5()->GetIdsArray(), Optional(ElementsAre(7, 9)));
    EXPECT_EQ(table.Quest5()->GetIdsBytes()->size(), 8u);
    EXPECT_EQ(table.FakeUsers(0)->Nick(), "붕붕이");
    // Three Korean syllables of three UTF-8 bytes each; the terminating zero is not counted.
    EXPECT_EQ(table.FakeUsers(0)->GetNickBytes()->size(), 9u);
    EXPECT_THAT(table.FakeUsers(1)->GetNickArray(), Optional(ElementsAre('B', 'o')));
    EXPECT_EQ(table.FakeUsers(1)->Country(), "KR");
    EXPECT_THAT(table.FakeUsers(1)->GetCountryArray(), Optional(ElementsAre('K', 'R')));
    EXPECT_EQ(table.FakeUsers(1)->GetCountryBytes()->size(), 2u);
}

TEST(GameTable, EveryListHasItsOwnAccessors) {
    Builder builder;
    // The first has one element, the second two, and so on; each element holds its list's number.
    int number = 0;
    // Counts up on each call and makes that many equal elements. The number inside the element is
    // typed by hand, so the calls must stay in this order: the third makes three elements carrying
    // 3.
    const auto structs = [&]<class T>(T element) {
        return builder.CreateVectorOfStructs(std::vector<T>(++number, element));
    };
    const auto scores = structs(Mek::CScore(1, 0));
    const auto fieldItems = structs(Mek::CFieldItem(2, 0, 0));
    const auto eventRewards = structs(Mek::CRewardCond(3, 0, 0, 0));
    const auto gameKeys = structs(Mek::CKeySetting(4, 0, 0, 0));
    const auto itemKeys = structs(Mek::CKeySetting(5, 0, 0, 0));
    const auto slot1 = structs(Mek::CReward(6, 0, 0)), slot2 = structs(Mek::CReward(7, 0, 0));
    const auto slot3 = structs(Mek::CReward(8, 0, 0)), slot101 = structs(Mek::CReward(9, 0, 0));
    const auto slot102 = structs(Mek::CReward(10, 0, 0)), slot103 = structs(Mek::CReward(11, 0, 0));
    const auto chapters = structs(Mek::CCrazyChapter(12, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0));
    const auto cars = builder.CreateVector(std::vector{Wire::CreateCProdPackBubeRewardDirect(builder, "car", 5, 13)});
    const auto pets = builder.CreateVector(std::vector{Wire::CreateCProdPackBubeRewardDirect(builder, "pet", 6, 14)});
    const Mek::CUnitSkillPot skill(1, 2, 3, 4);
    const auto carSkills = builder.CreateVector(std::vector{Wire::CreateKCarPotSkills(builder, 15, &skill)});
    const auto petSkills = builder.CreateVector(std::vector{Wire::CreateKPetPotSkills(builder, 16, &skill)});

    Wire::GameTableBuilder root(builder);
    root.add_Scores(scores);
    root.add_FieldItems(fieldItems);
    root.add_EventRewards(eventRewards);
    root.add_GameKeys(gameKeys);
    root.add_ItemKeys(itemKeys);
    root.add_GatchaSlot1(slot1);
    root.add_GatchaSlot2(slot2);
    root.add_GatchaSlot3(slot3);
    root.add_GatchaSlot101(slot101);
    root.add_GatchaSlot102(slot102);
    root.add_GatchaSlot103(slot103);
    root.add_CraChapters(chapters);
    root.add_ProdCarPackBubes(cars);
    root.add_ProdPetPackBubes(pets);
    root.add_CarPotSkills(carSkills);
    root.add_PetPotSkills(petSkills);
    const auto table = Mek::GameTable::GetRootAsGameTable(Finish(builder, root));

    EXPECT_THAT((std::vector{table.ScoresLength(), table.FieldItemsLength(), table.EventRewardsLength(),
                             table.GameKeysLength(), table.ItemKeysLength(), table.GatchaSlot1Length(),
                             table.GatchaSlot2Length(), table.GatchaSlot3Length(), table.GatchaSlot101Length(),
                             table.GatchaSlot102Length(), table.GatchaSlot103Length(), table.CraChaptersLength()}),
                ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12));
    // Reads the last element of each struct list, index n - 1 for list n. The four lists of tables
    // have one element each and carry 13 to 16.
    EXPECT_THAT(
        (std::vector<int>{table.Scores(0)->Id(), table.FieldItems(1)->Id(), table.EventRewards(2)->Rt(),
                          table.GameKeys(3)->Type(), table.ItemKeys(4)->Type(), table.GatchaSlot1(5)->Rt(),
                          table.GatchaSlot2(6)->Rt(), table.GatchaSlot3(7)->Rt(), table.GatchaSlot101(8)->Rt(),
                          table.GatchaSlot102(9)->Rt(), table.GatchaSlot103(10)->Rt(), table.CraChapters(11)->Ut(),
                          table.ProdCarPackBubes(0)->Rp(), table.ProdPetPackBubes(0)->Rp(),
                          table.CarPotSkills(0)->Pid(), table.PetPotSkills(0)->Pid()}),
        ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16));
    EXPECT_EQ(table.ProdPetPackBubes(0)->Name(), "pet");
    EXPECT_THAT(table.ProdPetPackBubes(0)->GetNameArray(), Optional(ElementsAre('p', 'e', 't')));
    EXPECT_EQ(table.ProdPetPackBubes(0)->GetNameBytes()->size(), 3u);
    EXPECT_EQ(table.ProdPetPackBubes(0)->Price(), 6);
    EXPECT_EQ(table.CarPotSkillsByKey(15)->Skill()->P1(), 3);
    EXPECT_FALSE(table.CarPotSkillsByKey(16) || table.PetPotSkillsByKey(15));
}

TEST(GameTable, AbsentFieldsGiveNothingAndBadIndexesThrow) {
    auto table = OpenSmallTable();
    EXPECT_EQ(table.ScoresLength(), 0);
    // Index 0 of an absent vector gives nothing instead of throwing, although its length is 0; the
    // range checks below concern vectors that exist.
    EXPECT_FALSE(table.Scores(0));
    EXPECT_FALSE(table.Pets(0));
    EXPECT_FALSE(table.Quest1());
    EXPECT_EQ(table.Quest5()->Limits(0), 0);
    EXPECT_EQ(table.Quest5()->LimitsLength(), 0);
    EXPECT_FALSE(table.Quest5()->GetLimitsArray() || table.Quest5()->GetLimitsBytes());
    EXPECT_FALSE(table.FakeUsers(0)->Country());
    EXPECT_FALSE(table.CarsByKey(30)->Stat());

    EXPECT_THROW(table.GameKeys(1), std::out_of_range);
    EXPECT_THROW(table.Cars(-1), std::out_of_range);
    EXPECT_THROW(table.Quest5()->Ids(2), std::out_of_range);
}

TEST(GameTable, KeyedVectorsAreSortedAndSearched) {
    auto table = OpenSmallTable();
    EXPECT_THAT((std::vector{table.Cars(0)->Pid(), table.Cars(1)->Pid(), table.Cars(2)->Pid()}),
                ElementsAre(-10, 20, 30));
    EXPECT_EQ(table.CarsByKey(20)->Stat()->FeverSpd(), 3.5f);
    // One key below the smallest, two in the gaps and one above the largest.
    for (int key : {-11, 0, 25, 31}) EXPECT_FALSE(table.CarsByKey(key)) << key;
    EXPECT_FALSE(table.PetsByKey(20));
}

TEST(GameTable, ThePackagedOneIsSortedThoughItsSourcesAreNot) {
    auto table = Mek::GameTable::GetRootAsGameTable(engine::Package::Read("GameTable.bytes").value());
    // Stops the test on an empty list, which would otherwise pass the loop without a single check.
    ASSERT_GT(table.PetsLength(), 0);
    for (int j = 0; j < table.PetsLength(); ++j) {
        int pid = table.Pets(j)->Pid();
        // A binary search over unsorted pets can miss one that is there, and value() throws on a
        // miss.
        EXPECT_EQ(table.PetsByKey(pid).value().Stat()->Pid(), pid);
    }
}

TEST(GameTable, AViewKeepsTheBytesAlive) {
    // The table is a temporary that is gone after this line, so the rival has to keep the buffer
    // alive itself.
    auto rival = OpenSmallTable().FakeUsers(0);
    EXPECT_EQ(rival->Uid(), 12);
}

TEST(GameTable, DamageIsRefusedOrHarmless) {
    const auto sound = SmallTable();
    // Tries each shorter size, except cuts of one to four bytes. The identifier ends at byte 8, so
    // shorter pieces must answer false.
    for (size_t size = 0; size + 4 < sound.size(); ++size) {
        EXPECT_EQ(Mek::GameTable::GameTableBufferHasIdentifier(sound.substr(0, size)), size >= 8);
        EXPECT_THROW(Mek::GameTable::GetRootAsGameTable(sound.substr(0, size)), engine::FormatError) << size;
    }

    // The sanitizers judge the reads of those that pass.
    int refused = 0;
    for (size_t at = 0; at < sound.size(); ++at) {
        auto bytes = sound;
        // Flips one bit in one byte at a time. A changed offset or length can break the structure,
        // while a changed plain value leaves a readable table, so both outcomes are accepted. An
        // exception other than FormatError fails the test.
        bytes[at] ^= 0x40;
        try {
            auto table = Mek::GameTable::GetRootAsGameTable(bytes);
            for (int j = 0; j < table.FakeUsersLength(); ++j) table.FakeUsers(j)->Nick();
            if (auto quest = table.Quest5()) quest->GetIdsArray();
            table.CarsByKey(20);
        } catch (const engine::FormatError&) {
            ++refused;
        }
    }
    EXPECT_GT(refused, 8);
}

}  // namespace
