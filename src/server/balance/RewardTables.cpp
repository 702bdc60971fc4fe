#include "server/balance/RewardTables.h"

#include "core/numbers/MathUtil.h"

int RewardTable::DrawIndex() const {
    return Zelkin::MathUtil::RandomChoice(weights(), weightSum());
}

std::vector<int> RewardTable::weights() const {
    std::vector<int> column;
    for (const Row& row : rows) column.push_back(row.weight);
    return column;
}

int RewardTable::weightSum() const {
    int sum = 0;
    for (const Row& row : rows) sum += row.weight;
    return sum;
}

namespace Balance {
namespace {

using enum TYPE_REWARD;

// Kind, amount, weight.
// clang-format off
constexpr RewardTable::Row AdvFirstClear[] = {
    {coin, 50, 60}, {coin, 100, 60}, {coin, 150, 60}, {coin, 200, 40}, {coin, 300, 20}, {coin, 500, 10},
    {cube, 1, 3}, {cube, 3, 2}, {cube, 5, 1},
    {key3, 1, 3}, {key3, 2, 2}, {key3, 3, 1},
};
constexpr RewardTable::Row AdvClear[] = {
    {coin, 10, 300}, {coin, 20, 300}, {coin, 30, 300}, {coin, 40, 40}, {coin, 50, 30}, {coin, 100, 20},
    {cube, 1, 10},
};
constexpr RewardTable::Row CraClear[] = {
    {coin, 10, 300}, {coin, 30, 300}, {coin, 50, 300}, {coin, 80, 40}, {coin, 100, 30}, {coin, 200, 20},
    {cube, 2, 10},
    {key3, 1, 10}, {key3, 2, 6}, {key3, 3, 4},
};
constexpr RewardTable::Row Rac5Clear[] = {
    {coin, 10, 300}, {coin, 50, 250}, {coin, 100, 200},
    {booster1, 1, 10}, {booster2, 1, 10}, {booster3, 1, 10},
    {bube, 1, 3}, {bube, 3, 2}, {bube, 5, 1}, {bube, 10, 150}, {bube, 20, 100}, {bube, 30, 50},
    {key3, 1, 3}, {key3, 2, 2}, {key3, 3, 1},
};
constexpr RewardTable::Row Rac2Clear[] = {
    {coin, 10, 400}, {coin, 50, 300}, {coin, 100, 200},
    {booster1, 1, 5}, {booster2, 1, 5}, {booster3, 1, 5},
    {cube, 1, 3}, {cube, 3, 2}, {cube, 5, 1},
    {key3, 1, 3}, {key3, 2, 2}, {key3, 3, 1},
};
constexpr RewardTable::Row Rac2ClearFinal[] = {
    {cube, 5, 90}, {cube, 10, 75}, {cube, 15, 60}, {cube, 20, 45}, {cube, 25, 30}, {cube, 30, 15},
    {carGatchaTicket, 1, 3}, {carGatchaTicket, 2, 5},
    {petGatchaTicket, 2, 5}, {petGatchaTicket, 3, 10}, {petGatchaTicket, 5, 15},
};
constexpr RewardTable::Row LuckyBooster[] = {
    {booster1, 1, 2}, {booster2, 1, 4}, {booster3, 1, 4},
};
constexpr RewardTable::Row Spin[] = {
    {carGatchaTicket, 1, 20},
    {petGatchaTicket, 1, 60},
    {cube, 10, 100},
    {coin, 1000, 150}, {coin, 500, 200},
    {cube, 100, 10}, {cube, 50, 20},
    {coin, 300, 250},
};
// clang-format on

}  // namespace

constinit const RewardTable ADV_FIRST_CLEAR_REWARDS{AdvFirstClear};
constinit const RewardTable ADV_CLEAR_REWARDS{AdvClear};
constinit const RewardTable CRA_CLEAR_REWARDS{CraClear};
constinit const RewardTable RAC5_CLEAR_REWARDS{Rac5Clear};
constinit const RewardTable RAC2_CLEAR_REWARDS{Rac2Clear};
constinit const RewardTable RAC2_CLEAR_FINAL_REWARDS{Rac2ClearFinal};
constinit const RewardTable LUCKY_BOOSTER_REWARDS{LuckyBooster};
constinit const RewardTable SPIN_REWARDS{Spin};

}  // namespace Balance
