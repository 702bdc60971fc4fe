// How the player pays for anything. Both functions give false, and take nothing, when the account is short.
#pragma once

#include "server/state/UAccountData.h"

namespace Paying {

/// In coins, cubes or bubes. A negative price cannot be paid.
inline bool Pay(UAccountData& account, TYPE_MONEY money, int price) {
    using enum TYPE_MONEY;
    int* balance = money == coin   ? &account.coin
                   : money == cube ? &account.cube
                   : money == bube ? &account.bube
                                   : nullptr;
    if (!balance || price < 0 || *balance < price) return false;
    *balance -= price;
    return true;
}

/// With one such item if the player holds any.
inline bool UseItemOrPay(UAccountData& account, TYPE_REWARD item, TYPE_MONEY money, int price) {
    if (account.GetItemCount(item) < 1) return Pay(account, money, price);
    account.IncrItemCount(item, -1);
    return true;
}

}  // namespace Paying
