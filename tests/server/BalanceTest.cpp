/*
 * Pins the numbers and the JSON forms of the server's balance tables, so that a changed entry
 * shows up as a different sum, size or text. Some tests compare literal values; others check rules
 * that hold across a table, such as dearer packs giving more for the money or no unit being in two
 * groups.
 */
#include "engine/base/Json.h"
#include "server/balance/Basics.h"
#include "server/balance/Quests.h"
#include "server/balance/Races.h"
#include "server/balance/RewardTables.h"
#include "server/balance/Shops.h"
#include "server/balance/Units.h"
#include "services/store/StoreSettings.h"
#include "support/Testing.h"

#include <ranges>
#include <set>

using namespace Balance;
using engine::ToJson;
using testing::ElementsAre;

TEST(ServerRecords, ASkillLeavesOutItsZerosUnlessAllAreAskedFor) {
    const CUnitSkill skill{.ut = 1, .rt = 2, .p1 = 0.5f};
    // The first three fields stay even when zero, as rp does here; the zeros among the t and p
    // fields are what is left out.
    EXPECT_EQ(ToJson(skill.ToJson(false)), R"({"ut":1,"rt":2,"rp":0,"p1":0.5})");
    EXPECT_EQ(ToJson(skill.ToJson(true)), R"({"ut":1,"rt":2,"rp":0,"t1":0,"t2":0,"p1":0.5,"p2":0})");
}

TEST(ServerRecords, ARewardSharesItsExtraDataAndDoesNotReadItBack) {
    const CReward reward{TYPE_REWARD::car, 7, 1, Dict{{"pid", 7}}};
    // The clone points at the same ext, so a value set through it appears in the original's JSON
    // below.
    reward.Clone().ext->Set("bube", 0);
    EXPECT_EQ(ToJson(reward.ToJson()), R"({"rt":41,"rp":7,"ra":1,"ext":{"pid":7,"bube":0}})");
    EXPECT_EQ(CReward::FromJson(reward.ToJson()), (CReward{TYPE_REWARD::car, 7, 1}));
    EXPECT_EQ(CReward::FromJson({{"rt", "3"}, {"ra", ""}}), CReward{TYPE_REWARD::bube});
}

TEST(ServerRecords, MissionKindsOneAndFourAreKeptNegated) {
    // A kind that is already negative stays as it is, so -1 does not turn into 1.
    for (auto [given, kept] : {std::pair{1, -1}, {4, -4}, {2, 2}, {-1, -1}}) {
        EXPECT_EQ(CAdventureStage(0, 0, 0, 0, 0, 0, 0, given, 0, 0, 0, 0, 0, 0, 0).mt, kept);
    }
}

TEST(Balance, TheWeightsAddUp) {
    std::vector<int> sums;
    for (const RewardTable& table :
         {ADV_FIRST_CLEAR_REWARDS, ADV_CLEAR_REWARDS, CRA_CLEAR_REWARDS, RAC5_CLEAR_REWARDS, RAC2_CLEAR_REWARDS,
          RAC2_CLEAR_FINAL_REWARDS, LUCKY_BOOSTER_REWARDS, SPIN_REWARDS}) {
        // The sums are compared one by one with the list below, in the order of the tables above.
        // Changing a weight therefore means updating the sum at the same position.
        sums.push_back(table.weightSum());
    }
    EXPECT_THAT(sums, ElementsAre(262, 1000, 1020, 1092, 927, 353, 10, 810));
}

TEST(Balance, ALeaguePaysItsFirstFiftyPlacesInBands) {
    const auto& silverB = LEAGUE_REWARDS().at(5);
    std::vector<int> amounts;
    // The places straddle the band edges. Cubes fall from 50 to 26 by place 10, and coins take
    // over at 11 with 2250, so the jump in the amounts is a change of currency.
    for (int place : {1, 2, 3, 4, 5, 6, 7, 8, 10, 11, 16, 25, 26, 35, 36, 45, 50})
        amounts.push_back(silverB.at(place).ra);
    EXPECT_THAT(amounts, ElementsAre(50, 40, 30, 29, 28, 27, 27, 26, 26, 2250, 2025, 1800, 1575, 1350, 1125, 450, 225));
    EXPECT_EQ(silverB.at(10).rt, TYPE_REWARD::cube);
    EXPECT_EQ(silverB.at(11).rt, TYPE_REWARD::coin);
    EXPECT_EQ(silverB.size(), 50u);
    EXPECT_EQ(LEAGUE_REWARDS().size(), 9u);
}

TEST(Balance, CataloguesHaveTheFormTheClientReads) {
    EXPECT_EQ(PRICE_DATA()["key2"], Value("2:40"));
    EXPECT_EQ(ToJson(PROD_COIN()[1]),
              R"({"id":2,"mt":2,"price":50,"amount":5250,"name":"@UI_0073","desc":"5%","icon":"2"})");
    EXPECT_EQ(ToJson(PROD_CUBE()[5]),
              R"({"id":6,"sid":"cash_006","mt":4,"price":0,"amount":4500,"name":"@UI_0086","desc":"50%","icon":"6"})");
    EXPECT_EQ(ToJson(PROD_PACK_CASH()[3]),
              R"({"slot":0,"id":403,"sid":"pack_005","mt":4,"price":0,)"
              R"("packages":[{"rt":2,"rp":0,"ra":200},{"rt":64,"rp":0,"ra":25}],)"
              R"("name":"@AD_0063|@AD_0003","img":"Images/ImgShop/QB_Pack_005","remain":0,"lock":0})");
    EXPECT_TRUE(PROD_NO_ADS()["packages"].isNull());
    EXPECT_EQ(PROD_PACK_FREE()["remain"], Value("0|0"));
}

TEST(Balance, ADearerPackHoldsMoreForTheMoney) {
    // What a coin costs in gems, taken from the first coin offer, to put the pet ticket's coin
    // price on the same scale as the rest.
    const double gemsACoin = double(PROD_COIN_PRICE[0]) / PROD_COIN_AMOUNT[0];
    const std::map<TYPE_REWARD, double> gemsFor{{TYPE_REWARD::cube, 1},
                                                {TYPE_REWARD::carGatchaTicket, GATCHA_CAR_PRICE},
                                                {TYPE_REWARD::petGatchaTicket, GATCHA_PET_PRICE * gemsACoin}};
    std::map<double, double> gemsADollar;  // by price
    for (const Value& pack : PROD_PACK_CASH()) {
        const auto& products = Zelkin::StoreSettings::instance().products;
        const auto product = std::ranges::find(products, pack.AsDict()["sid"].AsText(), &Zelkin::StoreProductInfo::id);
        if (product->type != engine::ProductType::consumable) continue;  // sold once
        double gems = 0;
        for (const Value& each : pack.AsDict()["packages"].AsList()) {
            const CReward reward = CReward::FromJson(each.AsDict());
            // at() throws for a reward with no gem value, so a new kind of content must be given
            // one above.
            gems += reward.ra * gemsFor.at(reward.rt);
        }
        // The price text begins with a currency sign, which is cut off before the rest is read as
        // a number.
        const double dollars = Value(product->price.substr(1)).AsDouble();
        gemsADollar[dollars] = gems / dollars;
    }
    EXPECT_EQ(gemsADollar.size(), 4);  // two cost the same
    // The map is ordered by price, so sorted values mean that no dearer pack gives fewer gems for
    // a dollar.
    EXPECT_TRUE(std::ranges::is_sorted(gemsADollar | std::views::values)) << testing::PrintToString(gemsADollar);
}

TEST(Balance, EveryQuestHasOneKind) {
    const std::vector<int> ids = QUEST_IDS();
    EXPECT_EQ(std::set(ids.begin(), ids.end()).size(), 117u);
    // Ids and types are two lists matched by index, so both must grow together.
    for (size_t i = 0; i < ids.size(); ++i) EXPECT_EQ(QuestTypeOf(ids[i]), QUEST_ID_TYPES().at(i));
    EXPECT_EQ(QuestTypeOf(108), QuestType::craClear);
    EXPECT_EQ(QuestTypeOf(20), std::nullopt);
}

TEST(Balance, EveryUnitIsInOneGroupWhichHasASkillForEachLevel) {
    const auto countUnits = [](const auto& groups, const auto& skills, const auto& rewards) {
        std::set<int> units;
        size_t places = 0;
        for (const auto& [group, members] : groups) {
            units.insert(members.begin(), members.end());
            places += members.size();
            // One skill entry for each member: group 8 of the pets has 5 units and so needs 5
            // entries.
            EXPECT_EQ(skills.at(group).size(), members.size());
            EXPECT_THAT(members, testing::Contains(rewards.at(group).rp));
        }
        // A set drops duplicates, so equal counts prove that no unit is listed twice.
        EXPECT_EQ(units.size(), places);
        return units.size();
    };
    EXPECT_EQ(countUnits(CAR_GROUPS(), CAR_GROUP_SKILLS(), CAR_GROUP_REWARDS()), 60u);
    EXPECT_EQ(countUnits(PET_GROUPS(), PET_GROUP_SKILLS(), PET_GROUP_REWARDS()), 180u);
    EXPECT_EQ(PET_GROUP_REWARDS().size(), 40u);
    EXPECT_THAT(PET_GROUPS().at(8), ElementsAre(11, 91, 92, 93, 94));
    // The same five units as above, in another order.
    EXPECT_THAT(PET_GROUPS_ORDERED().at(8), ElementsAre(93, 94, 11, 92, 91));
}

TEST(Balance, ASecondSkillComesWithTheSixthCar) {
    const std::vector<CUnitSkillSet>& levels = CAR_GROUP_SKILLS().at(1);
    EXPECT_EQ(levels[4].count, 1);
    EXPECT_EQ(levels[6].count, 2);
    EXPECT_EQ(ToJson(levels[6].sab1.ToJson(false)), R"({"ut":0,"rt":0,"rp":0,"t1":1,"t2":1,"p1":2.5})");
    EXPECT_EQ(ToJson(levels[6].sab2.ToJson(false)), R"({"ut":0,"rt":0,"rp":0,"t1":1,"t2":25,"p1":0.1})");

    EXPECT_EQ(CAR_SKILLS().size(), 50u);
    EXPECT_EQ(CAR_SKILLS().at(5).sab2.p1, -0.15f);
    EXPECT_EQ(ToJson(CAR_SKILLS().at(49).sab1.ToJson(true)), R"({"ut":1,"rt":4,"rp":7,"t1":2,"t2":4,"p1":5,"p2":6})");
}
