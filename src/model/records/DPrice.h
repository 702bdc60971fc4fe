// A price, and the table of fixed prices that comes with every lobby reply.
#pragma once

#include "Common.h"
#include "model/enums/Economy.h"

#include <array>

struct DPrice {
    DPrice() = default;
    explicit DPrice(std::string_view text) { Update(text); }

    /// "2:30" is thirty cubes.
    void Update(std::string_view text);

    TYPE_MONEY type = TYPE_MONEY::free;
    int price = 0;
};

struct DPriceTable {
    void UpdateByJson(const Dict& json);

    // Null for a kind that has no price.
    const DPrice* GetKeyPrice(TYPE_BATTERY kind) const;
    const DPrice* GetBoosterPrice(TYPE_REWARD kind) const;

    DPrice cube;              // the coins that one cube buys
    DPrice key1, key2, key3;  // of five keys
    DPrice booster1, booster2, booster3;
    DPrice retryRevive;
    DPrice retryCrazy;
    std::array<DPrice, 3> retryRevives;  // of the first, second and third revive of a run
};
