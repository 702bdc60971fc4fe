/*
 * Decrypts and parses an account's state file, and flattens the account into one count for each
 * kind of thing that it can hold. Reading and counting are separate steps, so an account from
 * elsewhere can be counted too.
 */
#include "driver/monkey/walk/Holdings.h"

#include "core/ciphers/ConvertUtil.h"
#include "server/state/RecordJson.h"

Holdings HoldingsOf(const UAccountData& account) {
    using enum TYPE_REWARD;
    Holdings holdings{
        {coin, account.coin},
        {cube, account.cube},
        {bube, account.bube},
        {key1, account.key1.cnt},
        {key2, account.key2.cnt},
        {key3, account.key3.cnt},
        {car, static_cast<int>(account.cars.size())},
        {pet, static_cast<int>(account.pets.size())},
    };
    // An item gets its entry even when its count is zero. The map thus has the same kinds each
    // time, on which the ledger's lookups with `at` depend.
    for (const TYPE_REWARD item :
         {booster1, booster2, booster3, revive, retryCrazy, carGatchaTicket, petGatchaTicket}) {
        holdings[item] = account.GetItemCount(item);
    }
    return holdings;
}

UAccountData ReadAccount(std::string_view cipher) {
    return RecordJson::Read<UAccountData>(Zelkin::ConvertUtil::DecryptData(cipher));
}
