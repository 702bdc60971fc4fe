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

std::string Finish(Builder& builder, Wire::GameTableBuilder& root) {
    Wire::FinishGameTableBuffer(builder, root.Finish());
    return {reinterpret_cast<const char*>(builder.GetBufferPointer()), builder.GetSize()};
}

/// A little of each kind of field, with gaps: a quest ladder without limits, a rival without a country, a car without
/// stats.
std::string SmallTable() {
    Builder builder;
    auto keys = builder.CreateVectorOfStructs(std::vector<Mek::CKeySetting>{{-56, 5, 1, 600}});
    auto quest = Wire::CreateQuest(builder, builder.CreateVector(std::vector{7, 9}));
    auto rivals = builder.CreateVector(std::vector{Wire::CreateCFakeUserDirect(builder, 12, nullptr, "붕붕이")});
    Mek::CCarStat stat(20, 21, 4, 3, 3.5f, 3, 10);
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
    EXPECT_THAT((std::vector<int>{Root::VT_SCORES, Root::VT_GATCHASLOT1, Root::VT_PRODCARPACKBUBES, Root::VT_QUEST2,
                                  Root::VT_QUEST1, Root::VT_ADVSTAGES, Root::VT_CARS, Root::VT_FAKEUSERS}),
                ElementsAre(4, 14, 26, 30, 38, 40, 48, 52));
    EXPECT_THAT((std::vector{sizeof(Mek::CAdventureStage), sizeof(Mek::CCrazyChapter), sizeof(Mek::CCarStat)}),
                ElementsAre(60, 52, 28));

    auto bytes = SmallTable();
    EXPECT_EQ(bytes.substr(4, 4), "ZMek");
    EXPECT_THAT(bytes, testing::HasSubstr(std::string("\xC8\0\0\0\5\0\0\0\1\0\0\0\x58\2\0\0", 16)));
}

TEST(GameTable, ReadsBackWhatWasBuilt) {
    auto table = OpenSmallTable();
    EXPECT_EQ(table.GameKeys(0)->Type(), -56);
    EXPECT_EQ(table.Quest5()->Ids(1), 9);
    EXPECT_THAT(table.Quest5()->GetIdsArray(), Optional(ElementsAre(7, 9)));
    EXPECT_EQ(table.Quest5()->GetIdsBytes()->size(), 8u);
    EXPECT_EQ(table.FakeUsers(0)->Nick(), "붕붕이");
    EXPECT_EQ(table.FakeUsers(0)->GetNickBytes()->size(), 9u);
}

TEST(GameTable, AbsentFieldsGiveNothingAndBadIndexesThrow) {
    auto table = OpenSmallTable();
    EXPECT_EQ(table.ScoresLength(), 0);
    EXPECT_FALSE(table.Scores(0));
    EXPECT_FALSE(table.Pets(0));
    EXPECT_FALSE(table.Quest1());
    EXPECT_EQ(table.Quest5()->Limits(0), 0);
    EXPECT_FALSE(table.Quest5()->GetLimitsArray());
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
    for (int key : {-11, 0, 25, 31}) EXPECT_FALSE(table.CarsByKey(key)) << key;
    EXPECT_FALSE(table.PetsByKey(20));
}

TEST(GameTable, ThePackagedOneIsSortedThoughItsSourcesAreNot) {
    auto table = Mek::GameTable::GetRootAsGameTable(engine::Package::Read("GameTable.bytes").value());
    ASSERT_EQ(table.PetsLength(), 180);
    for (int j = 0; j < table.PetsLength(); ++j) {
        int pid = table.Pets(j)->Pid();
        EXPECT_EQ(table.PetsByKey(pid).value().Stat()->Pid(), pid);
    }
}

TEST(GameTable, AViewKeepsTheBytesAlive) {
    auto rival = OpenSmallTable().FakeUsers(0);
    EXPECT_EQ(rival->Uid(), 12);
}

TEST(GameTable, DamageIsRefusedOrHarmless) {
    const auto sound = SmallTable();
    for (size_t size = 0; size + 4 < sound.size(); ++size) {
        EXPECT_EQ(Mek::GameTable::GameTableBufferHasIdentifier(sound.substr(0, size)), size >= 8);
        EXPECT_THROW(Mek::GameTable::GetRootAsGameTable(sound.substr(0, size)), engine::FormatError) << size;
    }

    // The sanitizers judge the reads of those that pass.
    int refused = 0;
    for (size_t at = 0; at < sound.size(); ++at) {
        auto bytes = sound;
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
