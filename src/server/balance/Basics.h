// The numbers that the rest of the balance builds on: the length of the adventure, keys, and what things cost.
#pragma once

#include "server/Records.h"

#include <array>
#include <string_view>

namespace Balance {

inline constexpr int STAGES_PER_CHAPTER = 10;  // the last of them is the boss
inline constexpr int LAST_CHAPTER = 20;
inline constexpr int LAST_STAGE = LAST_CHAPTER * STAGES_PER_CHAPTER;

/// The free tickets, which grow back like the play keys.
inline constexpr std::array TYPE_REWARD_ITEM_KEYS{TYPE_REWARD::spin1D, TYPE_REWARD::spin4H, TYPE_REWARD::tbox1D,
                                                  TYPE_REWARD::tbox4H, TYPE_REWARD::cube4H};
/// An item key with this period is refilled at UTC midnight instead.
inline constexpr int DAY_SECONDS = 86400;
/// As an amount of keys: "as many as the counter holds".
inline constexpr int INCR_KEY_MAX = 9999;

// Cubes for one purchase of keys.
inline constexpr int KEYS_PER_PURCHASE = 5;
inline constexpr int PROD_KEY_1_PRICE = 20;
inline constexpr int PROD_KEY_2_PRICE = 40;
inline constexpr int PROD_KEY_3_PRICE = 30;
inline constexpr std::array TYPE_REWARD_KEYS{TYPE_REWARD::key1, TYPE_REWARD::key2, TYPE_REWARD::key3};
inline constexpr std::array PROD_KEYS_PRICE{PROD_KEY_1_PRICE, PROD_KEY_2_PRICE, PROD_KEY_3_PRICE};

// Coins for a booster that the player holds no item of.
inline constexpr int PROD_BOOSTER_1_PRICE = 500;
inline constexpr int PROD_BOOSTER_2_PRICE = 500;
inline constexpr int PROD_BOOSTER_3_PRICE = 500;
inline constexpr std::array TYPE_REWARD_BOOSTERS{TYPE_REWARD::booster1, TYPE_REWARD::booster2, TYPE_REWARD::booster3};
inline constexpr std::array PROD_BOOSTERS_PRICE{PROD_BOOSTER_1_PRICE, PROD_BOOSTER_2_PRICE, PROD_BOOSTER_3_PRICE};

inline constexpr std::array PROD_REVIVE_PRICES{5, 10, 20};  // cubes
inline constexpr int PROD_RETRY_CRAZY_PRICE = 15;           // cubes
inline constexpr int PROD_COIN_PER_CUBE_PRICE = 100;        // coins that one cube buys
inline constexpr int GATCHA_CAR_PRICE = 50;                 // cubes
inline constexpr int GATCHA_PET_PRICE = 2000;               // coins

// The packs, by their number less one. A "sid" names a product of the store.
inline constexpr std::array PROD_COIN_PRICE{10, 50, 100, 250, 500, 1000};  // cubes
inline constexpr std::array PROD_COIN_AMOUNT{1000, 5250, 11000, 28750, 60000, 125000};
inline constexpr std::array<std::string_view, 6> PROD_CUBE_SID{"cash_001", "cash_002", "cash_003",
                                                               "cash_004", "cash_005", "cash_006"};
inline constexpr std::array PROD_CUBE_AMOUNT{30, 165, 360, 780, 2100, 4500};
inline constexpr std::array<std::string_view, 6> PROD_PACK_SID{"pack_001", "pack_002", "pack_003",
                                                               "pack_004", "pack_005", "pack_006"};

// The packs that an account can buy only once.
inline constexpr std::array PROD_PACK_ONCE{9999, 301};
inline constexpr std::array<std::pair<std::string_view, int>, 2> PROD_PACK_SID_TO_ID{
    {{"no_ads", 9999}, {"pack_001", 301}}};

/// The prices as the client reads them: the kind of money, a colon, the amount ("2:20").
Dict PRICE_DATA();

}  // namespace Balance
