#include "server/balance/Basics.h"

Dict Balance::PRICE_DATA() {
    const auto coins = [](int price) { return fmt::format("1:{}", price); };
    const auto cubes = [](int price) { return fmt::format("2:{}", price); };
    return {
        {"cube", coins(PROD_COIN_PER_CUBE_PRICE)},
        {"key1", cubes(PROD_KEY_1_PRICE)},
        {"key2", cubes(PROD_KEY_2_PRICE)},
        {"key3", cubes(PROD_KEY_3_PRICE)},
        {"booster1", coins(PROD_BOOSTER_1_PRICE)},
        {"booster2", coins(PROD_BOOSTER_2_PRICE)},
        {"booster3", coins(PROD_BOOSTER_3_PRICE)},
        {"retryRevive", cubes(PROD_REVIVE_PRICES[0])},
        {"retryRevive0", cubes(PROD_REVIVE_PRICES[0])},
        {"retryRevive1", cubes(PROD_REVIVE_PRICES[1])},
        {"retryRevive2", cubes(PROD_REVIVE_PRICES[2])},
        {"retryCrazy", cubes(PROD_RETRY_CRAZY_PRICE)},
    };
}
