// The player's wallet.
#pragma once

#include "Common.h"

struct DPrice;
struct DProd;

struct DMoney {
    void UpdateByJson(const Dict& json);

    /// Whether the wallet can pay. What is free, or is paid with cash or an ad, is not its business: false.
    bool IsBuyable(const DPrice& price) const;
    bool IsBuyable(const DProd& product) const;

    int coin = 0;
    int bube = 0;
    int cube = 0;
    int updates = 0;  // how often the server has told the balances, which undoes whatever a panel had reserved
};
