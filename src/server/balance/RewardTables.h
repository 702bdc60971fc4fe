// The tables from which rewards are drawn by weight.
#pragma once

#include "server/Records.h"

#include <span>

struct RewardTable {
    struct Row {
        CReward ToReward() const { return {type, 0, amount}; }
        Dict ToJson() const { return ToReward().ToJson(); }

        TYPE_REWARD type;
        int amount;
        int weight;
    };

    /// The last row has one chance more than its weight says.
    int DrawIndex() const;
    CReward Draw() const { return rows[DrawIndex()].ToReward(); }

    // `ADV_CLEAR_REWARD_WEIGHTS`, `ADV_CLEAR_REWARD_WEIGHT_SUM` and their like for the other tables.
    std::vector<int> weights() const;
    int weightSum() const;

    std::span<const Row> rows;
};

namespace Balance {

extern const RewardTable ADV_FIRST_CLEAR_REWARDS;   // one draw a star, for a stage's first clear
extern const RewardTable ADV_CLEAR_REWARDS;         // one draw a star, for every later one
extern const RewardTable CRA_CLEAR_REWARDS;         // a crazy clear
extern const RewardTable RAC5_CLEAR_REWARDS;        // a league race finished among the first three
extern const RewardTable RAC2_CLEAR_REWARDS;        // a tournament race won
extern const RewardTable RAC2_CLEAR_FINAL_REWARDS;  // the tournament won
extern const RewardTable LUCKY_BOOSTER_REWARDS;     // offered for an ad, before a play and after a failed one
extern const RewardTable SPIN_REWARDS;              // in the order of the wheel's segments

}  // namespace Balance
