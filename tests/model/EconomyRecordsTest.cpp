#include "ModelFixture.h"
#include "model/PlimboUtil.h"
#include "model/records/DBadge.h"
#include "model/records/DBattery.h"
#include "model/records/DFreeAdTickets.h"
#include "model/records/DMoney.h"
#include "model/records/DPrice.h"
#include "model/records/DProd.h"
#include "model/records/DServerTime.h"
#include "model/records/DSpin.h"
#include "model/records/DUserMe.h"

namespace {

using EconomyRecords = ModelFixture;
using engine::FormatError;

TEST_F(EconomyRecords, NumbersAreReadFromTheirTextAndAnEmptyTextIsAbsent) {
    DMoney wallet{.coin = 1, .bube = 2, .cube = 3};
    wallet.UpdateByJson(Json(R"({"coin": "40", "bube": "", "cube": 6.0})"));
    EXPECT_EQ(std::tuple(wallet.coin, wallet.bube, wallet.cube), std::tuple(40, 2, 6));

    EXPECT_THROW(wallet.UpdateByJson(Json(R"({"coin": 50, "bube": 2.5, "cube": 7})")), FormatError);
    EXPECT_EQ(std::tuple(wallet.coin, wallet.bube, wallet.cube), std::tuple(50, 2, 6));
}

TEST_F(EconomyRecords, ARewardTakesTheShortKeysFirstAndItsTextsFromItsKind) {
    DReward reward(Json(R"({"rt": 1, "type": 41, "param": 4, "ra": 300})"));
    EXPECT_EQ(std::tuple(reward.type, reward.param, reward.amount), std::tuple(TYPE_REWARD::coin, 4, 300));
    EXPECT_EQ(std::tuple(reward.name, reward.desc, reward.icon), std::tuple("Coins", "Shiny", "Icon_Coin"));

    EXPECT_EQ(DReward(R"( {"rt": 0, "rp": 0, "ra": 0} )").name, "");
    EXPECT_THROW(DReward(R"({"rt": 1, "rp": 0})"), std::out_of_range);
    EXPECT_THROW(DReward("not JSON"), std::out_of_range);
    EXPECT_THROW(DReward(TYPE_REWARD{77}, 0, 1), std::out_of_range);
}

TEST_F(EconomyRecords, ADrawThatComesWithItsResultIsTheUnitItGave) {
    auto seen = [](std::string_view json) {
        DReward reward(json);
        return std::tuple(reward.type, reward.param, reward.bube, reward.texture, bool(reward.ext));
    };
    using enum TYPE_REWARD;
    EXPECT_EQ(seen(R"({"rt": 61, "rp": 3, "ra": 1})"), std::tuple(carGatcha, 3, 0, "", false));
    EXPECT_EQ(seen(R"({"rt": 61, "rp": 3, "ra": 1, "ext": {"pid": 12}})"), std::tuple(car, 12, 0, "car0012", true));
    EXPECT_EQ(seen(R"({"rt": 62, "rp": 3, "ra": 1, "ext": {"bube": 5}})"), std::tuple(pet, 3, 5, "pet0003", true));
    EXPECT_EQ(seen(R"({"rt": 61, "rp": 3, "ra": 1, "ext": "odd"})"), std::tuple(car, 3, 0, "car0003", false));
}

TEST_F(EconomyRecords, DerivedRecordsReadTheirOwnFieldsFromDictionariesAndTexts) {
    std::string promotion = R"({"rt": 1, "rp": 0, "ra": 9, "appId": "other"})";
    EXPECT_EQ(DPromotionReward(promotion).appId, "other");
    EXPECT_EQ(DPromotionReward(Json(promotion)).amount, 9);

    std::string pack = R"({"id": 7, "mt": 2, "amount": 500, "icon": "Bag", "name": "@COIN", "desc": ""})";
    DProdCoin coins(pack);
    EXPECT_EQ(std::tuple(coins.id, coins.price, coins.amount, coins.icon, coins.name),
              std::tuple("7", 1, 500, "Bag", "Coins"));
    EXPECT_EQ(DProdGatcha(Json(pack)).icon, "Bag");
    EXPECT_THROW(DProdCube{pack}, std::out_of_range);  // it has no id at the store
}

TEST_F(EconomyRecords, TheWalletPaysOnlyInItsThreeCurrencies) {
    DMoney wallet{.coin = 500, .bube = 5, .cube = 30};
    for (auto text : {"1:500", "2:30", "3:5:ignored"}) EXPECT_TRUE(wallet.IsBuyable(DPrice(text))) << text;
    for (auto text : {"1:501", "2:31", "3:6", "0:0", "4:1", "5:0"})
        EXPECT_FALSE(wallet.IsBuyable(DPrice(text))) << text;
    EXPECT_TRUE(wallet.IsBuyable(DProd(R"({"id": "a", "mt": 2, "price": 30})")));
    EXPECT_ANY_THROW(DPrice("30"));
}

TEST_F(EconomyRecords, EveryKeyAndBoosterHasItsOwnPrice) {
    G.PRICE->UpdateByJson(Json(R"({"key1": "2:1", "key2": "2:2", "key3": "2:3",
        "booster1": "1:21", "booster2": "1:22", "booster3": "1:23", "retryRevive1": "2:8"})"));
    G.PRICE->UpdateByJson(Json(R"({"retryRevive": "2:4"})"));
    for (int kind : {1, 2, 3}) EXPECT_EQ(G.PRICE->GetKeyPrice(TYPE_BATTERY{kind})->price, kind);
    for (int kind : {21, 22, 23}) EXPECT_EQ(G.PRICE->GetBoosterPrice(TYPE_REWARD{kind})->price, kind);
    EXPECT_EQ(G.PRICE->GetKeyPrice(TYPE_BATTERY::all), nullptr);
    EXPECT_EQ(std::pair(G.PRICE->retryRevives[0].price, G.PRICE->retryRevives[1].price), std::pair(0, 8));
}

TEST_F(EconomyRecords, ABoosterIsOfferedAtTheTablesPrice) {
    G.PRICE->UpdateByJson(Json(R"({"booster2": "1:700"})"));

    G.ME = std::make_shared<DUserMe>("1");
    G.ME->items[TYPE_REWARD::booster2] = 3;
    DProdItemBoost offer(TYPE_REWARD::booster2);
    EXPECT_EQ(std::tuple(offer.id, offer.moneyType, offer.price, offer.count),
              std::tuple(22, TYPE_MONEY::coin, 700, 3));
    EXPECT_THROW(DProdItemBoost{TYPE_REWARD::revive}, std::invalid_argument);
}

TEST_F(EconomyRecords, UnitsAreFilledFromTheDatabaseOnlyWhenAsked) {
    EXPECT_EQ(DCar(R"({"pid": 1})", true).ToString(), "[DCar] pid:1, mid:101, grade:1");
    EXPECT_EQ(PlimboUtil::GetPlimboName(1), "Pip");
    EXPECT_EQ(PlimboUtil::GetPetName(7), "Bun");

    Dict entry = Json(R"({"pid": 7, "has": 0, "locked": 1, "price": 900})");
    DProdPet pet(entry);
    EXPECT_EQ(std::tuple(pet.card.pid, pet.card.mid, pet.has, pet.locked, pet.price),
              std::tuple(7, 0, false, true, 900));
    DProdCar car(entry, true);
    EXPECT_EQ(std::tuple(car.has, car.locked, car.moneyType), std::tuple(true, false, TYPE_MONEY::coin));
}

TEST_F(EconomyRecords, KeysCountDownInRealTimeFromASecondMoreThanWasSent) {
    using enum TYPE_BATTERY;
    DBattery keys;
    RunSeconds(1);
    keys.UpdateByJson(Json(R"({"key1": {"cnt": 4, "rem": 3}, "key3": {"cnt": 5, "rem": 0}})"));
    EXPECT_TRUE(keys.ready);
    EXPECT_EQ(std::pair(keys.GetRemainTime(normal), keys.GetRemainTime(race)), std::pair(4, 0));

    engine::Time::SetScale(0);
    RunSeconds(1.4);
    EXPECT_EQ(keys.GetRemainTime(normal), 3);
    RunSeconds(4);
    EXPECT_EQ(std::pair(keys.GetRemainTime(normal), keys.GetCount(normal)), std::pair(0, 4));
}

TEST_F(EconomyRecords, APassStandsInForKeysWhileItLasts) {
    using enum TYPE_BATTERY;
    DBattery keys;
    keys.UpdateByJson(Json(R"({"regen": {"8": {"cnt": 1, "rem": 9}, "10": {"cnt": 1, "rem": 1}}})"));
    EXPECT_TRUE(keys.CanUse(race));
    RunSeconds(2);
    EXPECT_FALSE(keys.CanUse(race));
    EXPECT_TRUE(keys.CanUse(crazy));
}

TEST_F(EconomyRecords, MalformedCountersAreErrors) {
    DBattery keys;
    EXPECT_THROW(keys.UpdateByJson(Json(R"({"key1": {"cnt": 4}})")), std::out_of_range);
    EXPECT_FALSE(keys.ready);
    EXPECT_THROW(keys.UpdateByJson(std::vector{5, 6}), FormatError);
    EXPECT_EQ(keys.GetMax(TYPE_BATTERY::crazy), 6);
    EXPECT_THROW(keys.GetCount(TYPE_BATTERY::all), std::out_of_range);
    EXPECT_THROW(DFreeAdTickets().GetCount(TYPE_REWARD::coin), std::out_of_range);
}

TEST_F(EconomyRecords, TheWheelOffersAdSpinsOnceTheFreeOneIsGone) {
    auto account = [](int freeSpins) {
        return Json(fmt::format(R"({{"regen": {{"11": {{"cnt": {}, "rem": 60}}, "12": {{"cnt": 3, "rem": 20}}}}}})",
                                freeSpins));
    };
    DSpin wheel;
    wheel.UpdateByJson(account(0));
    EXPECT_EQ(std::tuple(wheel.moneyType, wheel.info.count), std::tuple(TYPE_MONEY::ad, 3));
    wheel.UpdateByJson(account(1));
    EXPECT_EQ(std::tuple(wheel.moneyType, wheel.info.count), std::tuple(TYPE_MONEY::free, 1));
    EXPECT_EQ(std::pair(wheel.info.remainTime(), wheel.info.remainTimeAd()), std::pair(60, 20));

    DFreeAdTickets tickets;
    tickets.UpdateByJson(account(0));
    EXPECT_FALSE(tickets.CanUse(TYPE_REWARD::spin1D));
    EXPECT_EQ(std::pair(tickets.GetCount(TYPE_REWARD::spin4H), tickets.GetRemainTime(TYPE_REWARD::spin4H)),
              std::pair(3, 21));
}

TEST_F(EconomyRecords, TheServersClockRunsOnToTheSecond) {
    RunSeconds(1);
    EXPECT_EQ(G.SERVER_TIME->now(), 0);
    G.SERVER_TIME->SetTime(1'700'000'001);
    RunSeconds(2);
    EXPECT_EQ(G.SERVER_TIME->now(), 1'700'000'003);
}

}  // namespace
