// The reward wheel: its prizes, and whether the next spin is free or costs an ad.
#pragma once

#include "model/records/DBatteryInfo.h"
#include "model/records/DReward.h"

struct DSpin {
    /// The prizes.
    void UpdateByJson(const List& list) { items = DReward::ParseList(list); }
    /// The spins, from the account.
    void UpdateByJson(const Dict& json);

    bool ready = false;  // an account has been read
    std::vector<DReward> items;
    DBatteryInfo info;  // counts the free spins, or the ad spins once those are gone
    TYPE_MONEY moneyType = TYPE_MONEY::free;
};
