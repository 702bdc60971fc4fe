// The shops, the draws, and all that is claimed for nothing or for an ad.
#include "ServerFixture.h"
#include "flow/cloud/GameData.h"
#include "model/records/DFreeAdTickets.h"
#include "model/records/DProd.h"
#include "model/records/DSpin.h"
#include "server/balance/Shops.h"
#include "server/balance/Units.h"
#include "server/rules/shops/GachaRules.h"
#include "server/rules/shops/PackRules.h"
#include "storage/EncryptedPrefs.h"

#include <climits>
#include <set>

namespace {

struct Shops : SignedIn {
    static Dict Pack(int id) {
        const Dict shop = Ask(EventShop);
        for (const Value& pack : shop["items"].AsList()) {
            if (At(pack, "id") == id) return pack.AsDict();
        }
        throw std::out_of_range("no such pack");
    }

    static void BuyPack(int id) { Ask(&GSApiImpl::BuyEvent, {{"pcode", id}}); }
    static DReward Only(const Value& rewards) {
        EXPECT_EQ(rewards.AsList().size(), 1u);
        return DReward(rewards.AsList()[0].AsDict());
    }
    static std::pair<int, int> CubesAndCoins() { return {G.MONEY->cube, G.MONEY->coin}; }

    /// 0 when it is accepted.
    static int CouponFault(const std::string& code) {
        int fault = 0;
        GSApi::impl().VerifyCoupon(Params({{"ccode", code}}), nullptr, [&](int number) { fault = number; });
        return fault;
    }
};

}  // namespace

TEST_F(Shops, TheClientReadsEveryCatalogueAndListingSavesNothing) {
    const auto files = StateFiles();
    clock->utc += 100;
    const Dict cubes = Ask(Bare(&GSApiImpl::GetCubeShopProducts));
    EXPECT_EQ(DProdCube(At(cubes, "items.0").AsDict()).moneyType, TYPE_MONEY::ad);
    EXPECT_EQ(DProdCube(At(cubes, "items.6").AsDict()).amount, 4500);
    EXPECT_EQ(DProdCoin(At(Ask(Bare(&GSApiImpl::GetCoinShopProducts)), "items.5").AsDict()).price, 1000);
    EXPECT_EQ(DProdGatcha(At(Ask(Bare(&GSApiImpl::GetGatchaShopProducts)), "items.1").AsDict()).price, 2000);

    std::string ids;
    const Dict packs = Ask(EventShop);
    for (const Value& pack : packs["items"].AsList()) {
        EXPECT_EQ(Keys(pack), "slot id sid mt price packages name img remain lock");
        ids += DProd(pack.AsDict()).id + " ";
    }
    EXPECT_EQ(ids, "101 9999 201 202 301 401 402 403 404 405 ");
    EXPECT_EQ(packs["remain"], 500);
    EXPECT_EQ(StateFiles(), files);
}

TEST_F(Shops, CubesBuyCoinsAndRevives) {
    GSApi::local().BuyCube(Params({{"pcode", 1}}));
    Ask(&GSApiImpl::BuyCoin, {{"pcode", 1}});
    EXPECT_EQ(CubesAndCoins(), std::pair(20, 1300));
    Ask(&GSApiImpl::BuyCoinAmount, {{"amount", 250}});
    Ask(&GSApiImpl::BuyCoinAmount, {{"amount", 0}});
    EXPECT_EQ(CubesAndCoins(), std::pair(17, 1600));

    SetAccount({{"itemRevive", Dict{{"cnt", 1}}}});
    for (int cubesLeft : {17, 7}) {
        EXPECT_EQ(Ask(&GSApiImpl::BuyRevive, {{"_price_", 10}})["result"], 1);
        EXPECT_EQ(G.MONEY->cube, cubesLeft);
    }
    ExpectRefused(&GSApiImpl::BuyRevive, {{"_price_", 10}});
    ExpectRefused(&GSApiImpl::BuyCoin, {{"pcode", 1}});
    ExpectRefused(&GSApiImpl::BuyCoinAmount, {{"amount", 701}});
}

TEST_F(Shops, SenselessPurchasesAndClaimsAreRefused) {
    SetAccount({{"cube", 100'000}, {"coin", 100'000}, {"itemRevive", Dict{{"cnt", 1}}}});
    for (int number : {0, -1, 7, INT_MIN, INT_MAX}) {
        ExpectRefused(&GSApiImpl::BuyCoin, {{"pcode", number}});
        ExpectRefused(&GSApiImpl::BuyGatcha, {{"gt", number}});
        ExpectRefused(&GSApiImpl::ReportWatchAd, {{"scene", 1}, {"pcode", number}});
        ExpectRefused(&GSApiImpl::ReportWatchAd, {{"scene", 6}, {"pcode", number}});
        ExpectRefused(&GSApiImpl::ClaimCollectionRewards, {{"cpe", number}, {"gid", 1}});
        GSApi::local().BuyCube(Params({{"pcode", number}}));
    }
    for (int kind : {1, 2}) ExpectRefused(&GSApiImpl::ClaimCollectionRewards, {{"cpe", kind}, {"gid", 999}});
    for (int amount : {-1, -100, INT_MIN, INT_MAX}) ExpectRefused(&GSApiImpl::BuyCoinAmount, {{"amount", amount}});
    for (int price : {-1, INT_MIN}) ExpectRefused(&GSApiImpl::BuyRevive, {{"_price_", price}});
    ExpectRefused(&GSApiImpl::BuyEvent, {{"pcode", "box"}});

    BuyPack(555);
    for (int scene : {0, 2, 17}) WatchAd(TYPE_AD_SCENE{scene});
    EXPECT_EQ(CubesAndCoins(), std::pair(100'000, 100'000));
}

TEST(Offers, TheyFollowTheUtcDayAndGoRoundWithinIt) {
    constexpr int December18 = 1797552000 + 12 * 3600 + 34 * 60 + 56;
    const OfferKeys keys = PackRules::OfferKeysAt(December18);
    EXPECT_EQ(std::tuple(keys.dKey, keys.mKey, PackRules::GetProdPackRemainTime(December18)),
              std::tuple(1218, 75, 304));

    const auto box = [](int dKey, int mKey) { return engine::ToJson(PackRules::GetProdPackFreeRewards({dKey, mKey})); };
    std::set<std::string> withinAnHour, atMidnight;
    for (int slot = 0; slot < 6; ++slot) withinAnHour.insert(box(1218, slot));
    for (int day = 1; day <= 31; ++day) atMidnight.insert(box(1200 + day, 0));
    EXPECT_EQ(withinAnHour.size(), 6u);
    EXPECT_GT(atMidnight.size(), 3u);
    EXPECT_EQ(box(1218, 75), box(1218, 3));
}

TEST_F(Shops, TheBoxIsFreeOnceADayAndThenCostsAnAd) {
    const auto state = [] {
        const Dict box = Pack(101);
        return fmt::format("{} {} {}", box["mt"].AsInt(), box["lock"].AsInt(), box["remain"].AsText());
    };
    EXPECT_EQ(state(), "0 0 0|0");
    BuyPack(101);
    EXPECT_EQ(state(), "5 0 43200|0");
    ExpectRefused(&GSApiImpl::BuyEvent, {{"pcode", 101}});

    WatchAd(TYPE_AD_SCENE::eventShop);
    BuyPack(101);
    clock->utc += 400;
    EXPECT_EQ(state(), "5 1 42800|14000");
    ExpectRefused(&GSApiImpl::ReportWatchAd, {{"scene", 4}});
}

TEST_F(Shops, APurchaseGivesTheOfferThatWasSeenAlsoAfterARestart) {
    const auto owns = [](const char* units, const Dict& pack) {
        const List owned = Stored("rud.dat")[units].AsList();
        return std::ranges::count(owned, At(pack, "packages.0.rp")) == 1;
    };
    const Dict car = Pack(201), pet = Pack(202);
    SetAccount({{"bube", car["price"].AsInt() + pet["price"].AsInt() - 1}});

    clock->utc += 600;
    BuyPack(201);
    EXPECT_TRUE(owns("cars", car));
    ExpectRefused(&GSApiImpl::BuyEvent, {{"pcode", 202}});

    SetAccount({{"bube", pet["price"]}});
    Restart();
    BuyPack(301);  // which is sent without keys
    Ask(&GSApiImpl::BuyEvent, {{"pcode", 202},
                               {"dKey", Zelkin::EncryptedPrefs::GetInt("_API_CACHE_BUBE_DK", -1)},
                               {"mKey", Zelkin::EncryptedPrefs::GetInt("_API_CACHE_BUBE_MK", -1)}});
    EXPECT_TRUE(owns("pets", pet));
    EXPECT_EQ(G.MONEY->bube, 0);
    EXPECT_NE(Pack(202)["packages"], pet["packages"]);
}

TEST_F(Shops, ARefusedPurchaseStoresNoOffer) {
    ExpectRefused(&GSApiImpl::BuyEvent, {{"pcode", 201}, {"dKey", -1}, {"mKey", -1}});
    EXPECT_EQ(Zelkin::EncryptedPrefs::GetInt("_API_CACHE_BUBE_DK", -1), -1);
    Ask(&GSApiImpl::BuyEvent, {{"pcode", 101}, {"dKey", -1}, {"mKey", -1}});
    EXPECT_EQ(Zelkin::EncryptedPrefs::GetInt("_API_CACHE_FREE_MK", -1), 72);
}

TEST_F(Shops, OneTimePacksAreNotedAndLocked) {
    GSApi::local().ForcePurchase("pack_002");
    GSApi::local().ForcePurchase("pack_001");
    EXPECT_EQ(std::tuple(Pack(301)["lock"], Pack(401)["lock"], G.MONEY->cube), std::tuple(1, 0, 0));
    BuyPack(301);
    BuyPack(401);
    EXPECT_EQ(G.MONEY->cube, 180);
    EXPECT_FALSE(GameData::instance().IsPurchasedNoAds());

    EXPECT_EQ(GSApi::local().GetProdPackNoAds()["lock"], 0);
    BuyPack(9999);
    EXPECT_TRUE(GameData::instance().IsPurchasedNoAds());
    EXPECT_EQ(GSApi::local().GetProdPackNoAds()["lock"], 1);
    EXPECT_EQ(Stored("rud.dat")["purchasePackageIds"].AsText(), "[301,9999]");
}

TEST_F(Shops, TheAccountAndTheDeviceRemindEachOtherOfNoAds) {
    GameData::instance().SetPurchasedNoAds();
    SignIn();
    EXPECT_EQ(GSApi::local().GetProdPackNoAds()["lock"], 1);
    GameData::instance().ToggleNoAds(false);
    SignIn();
    EXPECT_TRUE(GameData::instance().IsPurchasedNoAds());
}

TEST_F(Shops, TheFirstDrawsAreTheGiftsAndATicketComesBeforeMoney) {
    const auto draw = [](int kind) { return Only(Ask(&GSApiImpl::BuyGatcha, {{"gt", kind}})["result"]); };
    SetAccount({{"cube", 49}, {"coin", 4000}, {"itemGatchaCar", Dict{{"cnt", 1}}}});
    EXPECT_EQ(draw(1).param, 16);
    ExpectRefused(&GSApiImpl::BuyGatcha, {{"gt", 1}});
    EXPECT_EQ(draw(2).param, 2);
    const DReward pet = draw(2);
    EXPECT_TRUE(pet.type == TYPE_REWARD::pet && pet.param > 2 && pet.bube == 0);
    EXPECT_EQ(CubesAndCoins(), std::pair(49, 0));
    EXPECT_EQ(G.ME->purchasedPetList.size(), 3u);
}

TEST_F(Shops, DrawsBringEveryGradeByItsWeight) {
    const GameTables tables = GameTables::LoadFB();
    PlayerData player{{.cube = 50 * 1110, .cars = {16}}};
    ServerRequest request{tables, player, now()};
    std::map<int, int> byGrade;
    while (const Reply reply = GachaRules::BuyGatcha(request, 1)) {
        ++byGrade[tables.CAR_STATS.at(At(*reply, "result.0.rp").AsInt()).grade];
    }
    for (auto [grade, draws] : {std::pair{1, 400}, {2, 400}, {3, 200}, {4, 110}})
        EXPECT_NEAR(byGrade[grade], draws, 45);
}

TEST_F(Shops, PotsFillDailyUpToTheirLimitsAndAreEmptiedTogether) {
    const GameTables tables = GameTables::LoadFB();
    const auto& [groupId, skill] = *tables.PET_GROUP_LEVEL5_POTS.begin();
    const std::vector<int>& group = Balance::PET_GROUPS().at(groupId);
    for (int owned : {4, 5}) {
        SetAccount({{"cars", List()}, {"pets", engine::ToValue(std::vector(group.begin(), group.begin() + owned))}});
        clock->utc += Day;
        Ask(Lobby);
        Ask(Lobby);
        EXPECT_EQ(G.ME->GetPotCount(TYPE_REWARD{skill.rt}), owned == 5 ? skill.p2 : 0);
    }
    Ask(Pots);

    const auto& [carId, carSkill] = *tables.CAR_POTS.begin();
    SetAccount({{"cars", List{carId}}, {"pets", List()}});
    const int limit = Balance::POT_LIMITS().at(TYPE_REWARD{carSkill.rt});
    for (int days = 1; days <= limit / carSkill.p2 + 1; ++days) {
        clock->utc += Day;
        Ask(Lobby);
        EXPECT_EQ(G.ME->GetPotCount(TYPE_REWARD{carSkill.rt}), std::min(limit, days * carSkill.p2));
    }
    Ask(Pots);

    const Dict one{{"cnt", 1}};
    SetAccount({{"coin", 0}, {"potRevive", one}, {"potRetryCrazy", one}, {"potCoin", Dict{{"cnt", 500}}}});
    EXPECT_EQ(Ask(Pots)["result"].AsText(), R"([{"rt":1,"rp":0,"ra":500},{"rt":24,"rp":0,"ra":1}])");
    EXPECT_EQ(Ask(Pots)["result"].AsText(), "[]");
    EXPECT_EQ(G.MONEY->coin, 500);
}

TEST_F(Shops, TheWheelStopsOnWhatItGrantsOnceFreeAndThriceForAds) {
    Ask(Lobby);
    for (int turn = 0; turn < 4; ++turn) {
        if (turn > 0) WatchAd(TYPE_AD_SCENE::spin);
        const Dict reply = Ask(Spin);
        const DReward granted = Only(reply["reward"]), &segment = G.SPIN->items.at(reply["rid"].AsInt());
        EXPECT_EQ(std::pair(granted.type, granted.amount), std::pair(segment.type, segment.amount));
        ExpectRefused(Spin);
    }
    ExpectRefused(&GSApiImpl::ReportWatchAd, {{"scene", 5}});
}

TEST_F(Shops, ACollectionsPrizeTakesEnoughMembersAndComesOnce) {
    const auto claim = [](int kind, const char* units, std::vector<int> group, const CRewardCond& prize) {
        const Dict params{{"cpe", kind}, {"gid", 2}};
        std::erase(group, prize.rp);
        SetAccount({{units, engine::ToValue(std::vector(group.begin(), group.begin() + prize.cond - 1))}});
        ExpectRefused(&GSApiImpl::ClaimCollectionRewards, params);
        SetAccount({{units, engine::ToValue(std::vector(group.begin(), group.begin() + prize.cond))}});
        EXPECT_EQ(Only(Ask(&GSApiImpl::ClaimCollectionRewards, params)["result"]).param, prize.rp);
        ExpectRefused(&GSApiImpl::ClaimCollectionRewards, params);
    };
    claim(1, "cars", Balance::CAR_GROUPS().at(2), Balance::CAR_GROUP_REWARDS().at(2));
    claim(2, "pets", Balance::PET_GROUPS().at(2), Balance::PET_GROUP_REWARDS().at(2));
}

TEST_F(Shops, AdsBringKeysCoinsAndFiveTimesCubes) {
    EXPECT_EQ(Keys(WatchAd(TYPE_AD_SCENE::battery, 2)), "badge nqc");
    EXPECT_EQ(G.BATTERY->GetCount(TYPE_BATTERY::crazy), 6);
    WatchAd(TYPE_AD_SCENE::gameEnd);
    for (int ad = 0; ad < 5; ++ad) WatchAd(TYPE_AD_SCENE::cubeShop);
    EXPECT_EQ(CubesAndCoins(), std::pair(10, 320));

    ExpectRefused(&GSApiImpl::ReportWatchAd, {{"scene", 7}});
    const Value offer = At(Ask(Bare(&GSApiImpl::GetCubeShopProducts)), "items.0");
    EXPECT_EQ(std::pair(At(offer, "lock"), At(offer, "remain")), std::pair(Value(1), Value(Day / 2)));
}

TEST_F(Shops, TheLuckyAdPaysOnceEvenAcrossARestart) {
    const Dict clear = Ask(Clear, Play(1));
    Ask(KeyStatus);  // the offer is in the file now
    Wallet wallet{
        {{TYPE_REWARD::coin, G.MONEY->coin}, {TYPE_REWARD::cube, G.MONEY->cube}, {TYPE_REWARD::bube, G.MONEY->bube}}};
    wallet.Add(clear["rewardGame"]);
    WatchAd(TYPE_AD_SCENE::advClear);
    EXPECT_TRUE(wallet.MatchesTheClient());

    Restart();
    ExpectRefused(&GSApiImpl::ReportWatchAd, {{"scene", 10}});
}

TEST_F(Shops, TheCouponHasOneCodeOneUseAndALastDay) {
    GameSettings& settings = GameSettings::instance();
    settings.couponLastDay = 251231;
    EXPECT_EQ(CouponFault(settings.couponCode), 204);

    settings.couponCode = "";
    settings.couponLastDay = 260101;
    EXPECT_EQ(CouponFault(""), 202);
    settings.couponCode = "GIFT";
    EXPECT_EQ(CouponFault("gift"), 202);
    EXPECT_EQ(G.MONEY->cube, 0);

    std::vector<DReward> rewards;
    const auto onSuccess = [&](const Dict& reply) { rewards = DReward::ParseList(reply["rewards"].AsList()); };
    GSApi::impl().VerifyCoupon(Params({{"ccode", "GIFT"}}), onSuccess, nullptr);
    EXPECT_EQ(rewards.size(), 3u);
    EXPECT_EQ(std::pair(G.MONEY->cube, G.ME->GetItemCount(TYPE_REWARD::petGatchaTicket)), std::pair(30, 3));
    clock->utc += Day;
    EXPECT_EQ(CouponFault("GIFT"), 222);
}
