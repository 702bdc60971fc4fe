#include "server/balance/Shops.h"

#include "server/balance/Basics.h"

namespace Balance {
namespace {

/// An entry of the coin, cube or gacha shop.
struct Product {
    int id;
    std::optional<std::string_view> sid;  // only the cube shop's have one
    TYPE_MONEY money;
    int price;
    int amount;
    std::string name;
    std::string desc;
    int icon;

    Dict ToJson() const {
        Dict json{{"id", id}};
        if (sid) json.Set("sid", *sid);
        json.Set("mt", static_cast<int>(money));
        json.Set("price", price);
        json.Set("amount", amount);
        json.Set("name", name);
        json.Set("desc", desc);
        json.Set("icon", std::to_string(icon));
        return json;
    }
};

/// An entry of the event shop.
struct Pack {
    int id;
    std::string_view sid;
    TYPE_MONEY money;
    int price;
    std::vector<CReward> contents;
    std::string name;
    std::string image;

    Dict ToJson() const {
        return {
            {"slot", 0},      {"id", id},
            {"sid", sid},     {"mt", static_cast<int>(money)},
            {"price", price}, {"packages", contents.empty() ? Value() : Value(ToJsonList(contents))},
            {"name", name},   {"img", image},
            {"remain", 0},    {"lock", 0},
        };
    }
};

struct CashPack {
    int id;
    int product;  // its number in the store and among the pictures
    int cubes, carTickets, petTickets;
    const char* name;

    Dict ToJson() const {
        std::vector<CReward> contents{{TYPE_REWARD::cube, 0, cubes},
                                      {TYPE_REWARD::carGatchaTicket, 0, carTickets},
                                      {TYPE_REWARD::petGatchaTicket, 0, petTickets}};
        std::erase_if(contents, [](const CReward& reward) { return reward.ra == 0; });
        const std::string image = fmt::format("Images/ImgShop/QB_Pack_{:03}", product);
        return Pack{id, PROD_PACK_SID[product - 1], TYPE_MONEY::cash, 0, contents, name, image}.ToJson();
    }
};

constexpr CashPack CashPacks[] = {
    {301, 1, 80, 1, 5, "@AD_0064"},
    {401, 2, 100, 3, 15, "@MC_0010"},
    {402, 4, 200, 10, 0, "@AD_0063|@AD_0002"},
    {403, 5, 200, 0, 25, "@AD_0063|@AD_0003"},
    {404, 6, 500, 6, 30, "@MC_0002"},
    {405, 3, 800, 12, 60, "@MC_0003"},
};

std::string Bonus(int percent) {
    return percent == 0 ? "" : fmt::format("{}%", percent);
}

}  // namespace

List PROD_COIN() {
    std::vector<Product> packs;
    for (int i = 0; i < std::ssize(PROD_COIN_AMOUNT); ++i) {
        packs.push_back({i + 1, std::nullopt, TYPE_MONEY::cube, PROD_COIN_PRICE[i], PROD_COIN_AMOUNT[i],
                         fmt::format("@UI_{:04}", 72 + i), Bonus(5 * i), i + 1});
    }
    return ToJsonList(packs);
}

Dict PROD_CUBE_FREE() {
    return Product{0, "", TYPE_MONEY::ad, 0, 2, "@AD_0080", "", 1}.ToJson();
}

List PROD_CUBE() {
    std::vector<Product> packs;
    for (int i = 0; i < std::ssize(PROD_CUBE_AMOUNT); ++i) {
        packs.push_back({i + 1, PROD_CUBE_SID[i], TYPE_MONEY::cash, 0, PROD_CUBE_AMOUNT[i],
                         fmt::format("@UI_{:04}", 81 + i), Bonus(10 * i), i + 1});
    }
    return ToJsonList(packs);
}

List PROD_GATCHA() {
    return {Product{72, std::nullopt, TYPE_MONEY::cube, GATCHA_CAR_PRICE, 1, "@UI_0030", "", 0}.ToJson(),
            Product{76, std::nullopt, TYPE_MONEY::coin, GATCHA_PET_PRICE, 1, "@UI_0030", "", 0}.ToJson()};
}

Dict PROD_NO_ADS() {
    return Pack{9999, "no_ads", TYPE_MONEY::cash, 0, {}, "@PROD_NOADS_NAME", "Images/ImgShop/NoAds"}.ToJson();
}

Dict PROD_PACK_FREE() {
    Dict pack = Pack{101, "", TYPE_MONEY::free, 0, {{TYPE_REWARD::cube, 0, 5}}, "@AD_0261", "0"}.ToJson();
    pack.Set("slot", 1);
    pack.Set("remain", "0|0");
    return pack;
}

List PROD_PACK_FREE_REWARDS() {
    using enum TYPE_REWARD;
    const CReward rewards[] = {{coin, 0, 200},   {cube, 0, 3},     {bube, 0, 50},
                               {booster1, 0, 1}, {booster2, 0, 1}, {booster3, 0, 1}};
    return ToJsonList(rewards);
}

Dict PROD_PACK_BUBE_CAR() {
    return Pack{201, "", TYPE_MONEY::bube, 1250, {{TYPE_REWARD::car, 11, 1}}, "@QB_0011", "1"}.ToJson();
}

Dict PROD_PACK_BUBE_PET() {
    return Pack{202, "", TYPE_MONEY::bube, 500, {{TYPE_REWARD::pet, 151, 1}}, "@QP_0237", "1"}.ToJson();
}

List PROD_PACK_CASH() {
    return ToJsonList(CashPacks);
}

const std::map<int, std::array<int, 3>>& GATCHA_SLOTS() {
    static const std::map<int, std::array<int, 3>> slots{
        {1, {1, 3, 3}},
        {2, {2, 3, 3}},
        {101, {101, 103, 103}},
        {102, {102, 103, 103}},
    };
    return slots;
}

const std::map<int, std::vector<int>>& GATCHA_SLOT_REWARD_WEIGHTS() {
    static const std::map<int, std::vector<int>> weights{
        {1, {40, 40, 20, 10}},
        {2, {40, 40, 20, 10}},
        {3, {100, 100, 100, 100, 100, 100, 100, 40, 40, 15, 5, 90, 90, 15, 5}},
        {101, {100}},
        {102, {100}},
        {103, {20, 20, 20, 20, 20}},
    };
    return weights;
}

const std::map<int, std::vector<int>>& GATCHA_SLOT_REWARD_AMOUNTS() {
    static const std::map<int, std::vector<int>> amounts{
        {1, {1, 1, 1, 1}}, {2, {1, 1, 1, 1}}, {3, {3, 3, 3, 2, 2, 2, 2, 1, 1, 1, 1, 1, 1, 1, 1}},
        {101, {0}},        {102, {0}},        {103, {3, 2, 2, 3, 2}},
    };
    return amounts;
}

const std::map<TYPE_REWARD, int>& POT_LIMITS() {
    using enum TYPE_REWARD;
    static const std::map<TYPE_REWARD, int> limits{
        {coin, 10000},  {cube, 30},     {bube, 1000}, {booster1, 5},
        {booster2, 10}, {booster3, 10}, {revive, 5},  {retryCrazy, 2},
    };
    return limits;
}

}  // namespace Balance
