#include "model/records/DProd.h"
#include "model/records/DQuest.h"
#include "model/records/DUnit.h"
#include "storage/tables/Tables.h"
#include "support/Testing.h"

using namespace testing;

namespace {

/// The packaged database, with rows of the test's own put in.
void ConnectWith(const std::string& statements = "") {
    SQLiteManager::instance().Connect("zelkin");
    SQLiteManager::instance().ExecuteNonQuery(statements);
}

auto IsResolvedText() {
    return AllOf(Not(IsEmpty()), Not(StartsWith("@")));
}

TEST(TableReaders, ReadEveryTableOfThePackagedDatabase) {
    ConnectWith();
    EXPECT_EQ(TableCardCar::instance().count(), std::ssize(TableCar::instance().GetAllIds()));
    EXPECT_EQ(TableCardPet::instance().count(), std::ssize(TablePet::instance().GetAllIds()));
    for (int pid : TableCardCar::instance().GetIds())
        EXPECT_THAT(TableCar::instance().GetInfo(pid).name, IsResolvedText());
    for (int pid : TableCardPet::instance().GetIds())
        EXPECT_THAT(TablePet::instance().GetInfo(pid).name, IsResolvedText());
    for (UnitTable* table : std::initializer_list<UnitTable*>{&TableCar::instance(), &TablePet::instance()}) {
        ASSERT_THAT(table->GetCollectionIds(), Not(IsEmpty()));
        for (int group : table->GetCollectionIds()) {
            EXPECT_THAT(table->GetCollection(group)->units, SizeIs(Ge(2u)));
            EXPECT_THAT(table->GetCollectionSkill(group, 99)->desc1(), IsResolvedText());
        }
    }
    RowStage stage = TableStage::instance().GetInfo(200);
    EXPECT_EQ(stage.mode, TYPE_GAME_MODE::adventureBoss);
    EXPECT_EQ(stage.chapterNo, 20);
    EXPECT_THAT(
        (std::array{stage.chapterName, stage.desc, stage.descMission, TableQuest::instance().GetInfo(1).name,
                    TableCrazy::instance().GetChapterInfo(1)->name(), TableEventType::instance().GetInfo(1).cond(),
                    TableRaceLeague::instance().GetInfo(1).name(), TableRaceReward::instance().GetInfo(1).name(),
                    TableRewardType::instance().GetInfo(1).desc()}),
        Each(IsResolvedText()));
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST(TableReaders, InjectEachColumnIntoItsField) {
    ConnectWith(R"(
        INSERT INTO Cars (pid, mid, order_key, group_id, grade, is_reward, name, desc_long, desc_short, desc_get, ab_icon)
        VALUES (900, 11, 12, 13, 4, 1, 'name', 'long', 'short', 'get', 'icon');
        INSERT INTO Quests (id, quest_type, order_key, name, reward_type, reward_param, reward_amount, qc_aos)
        VALUES (90000, 2, 3, 'name', 1, 5, 6, 'achievement'))");
    std::vector<DCar> cars(2);
    cars[0].pid = 900;
    cars[1].pid = 901;
    TableCar::instance().InjectInfo(cars);
    const DCar& car = cars[0];
    EXPECT_THAT((std::array{car.mid, car.order, car.group, car.grade, int(car.isReward), car.scoreItemId}),
                ElementsAre(11, 12, 13, 4, 1, 11));
    EXPECT_THAT((std::array{car.name, car.descLong, car.descShort, car.descGet, car.abIcon}),
                ElementsAre("name", "long", "short", "get", "icon"));
    EXPECT_EQ(cars[1].mid, 0);
    EXPECT_EQ(cars[1].scoreItemId, 1);
    DProdCar product(RowCardCar{{.pid = 900}}, false);
    TableCar::instance().InjectInfo(product);
    EXPECT_EQ(product.card.mid, 11);

    auto quest = std::make_shared<DQuest>(90000, TYPE_QUEST_STATUS::open);
    TableQuest::instance().InjectInfo(std::array{quest});
    EXPECT_THAT((std::array{quest->questType, quest->order, int(quest->reward.type), quest->reward.param,
                            quest->reward.amount}),
                ElementsAre(2, 3, 1, 5, 6));
    EXPECT_EQ(quest->qid, "achievement");
    const std::vector<RowQuest> achievements = TableQuest::instance().GetAchievements();
    EXPECT_THAT(achievements, Contains(Field(&RowQuest::id, 90000)));
    EXPECT_THAT(achievements, Each(Field(&RowQuest::qid, Not(IsEmpty()))));
}

TEST(TableReaders, AProductPassesOnItsCard) {
    ConnectWith(R"(
        INSERT INTO Pets (pid, mid, order_key, group_id, grade, is_reward, name, desc_long, desc_short, desc_get)
        VALUES (900, 11, 12, 13, 4, 1, 'name', 'long', 'short', 'get'))");
    std::vector products{DProdPet(RowCardPet{{.pid = 900}}, false)};
    TablePet::instance().InjectInfo(products);
    const DPet& pet = products[0].card;
    EXPECT_THAT((std::array{pet.mid, pet.order, pet.group, pet.grade, int(pet.isReward)}),
                ElementsAre(11, 12, 13, 4, 1));
    EXPECT_THAT((std::array{pet.name, pet.descLong, pet.descShort, pet.descGet}),
                ElementsAre("name", "long", "short", "get"));
}

TEST(TableReaders, AnswerForWhatTheTablesDoNotHold) {
    ConnectWith("UPDATE Chapters SET desc = '' WHERE id = 1; UPDATE Chapters SET desc = '7' WHERE id = 2");
    TableCar& cars = TableCar::instance();
    int highest = cars.GetCollectionSkill(1, 99)->level;
    EXPECT_GT(highest, 2);
    EXPECT_EQ(cars.GetCollectionSkill(1, 2)->level, 2);
    EXPECT_FALSE(cars.GetCollectionSkill(1, 0)->show1);
    EXPECT_EQ(cars.GetCollectionSkill(1, -1), nullptr);
    EXPECT_EQ(cars.GetCollectionSkill(999, 1), nullptr);
    EXPECT_EQ(cars.GetCollection(999), nullptr);
    EXPECT_EQ(TableCrazy::instance().GetChapterInfo(999), nullptr);
    EXPECT_THROW(TableRaceReward::instance().GetInfo(0), std::out_of_range);
    EXPECT_EQ(TableStage::instance().GetInfo(999).id, 999);
    EXPECT_EQ(TableStage::instance().GetChapterInfo(1).bundle, 0);
    EXPECT_EQ(TableStage::instance().GetChapterInfo(2).bundle, 7);

    EXPECT_EQ(TableRewardType::instance().GetInfo(777).icon, "");
    EXPECT_THAT(TakeComplaints(), ElementsAre("the table RewardTypes has no row 777"));
}

TEST(TableReaders, AskedTooEarlyFailAndWorkOnceConnected) {
    EXPECT_THROW(TableCardCar::instance(), SqliteException);
    ConnectWith();
    EXPECT_EQ(TableCardCar::instance().GetInfo(1).pid, 1);
}

}  // namespace
