/*
 * Empties the account's three ticket counts on the local server, so that the shops have none to
 * offer.
 */
#include "Opener.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"

namespace ShopOpeners {

const Opener spendTickets("spendTickets", [](const std::string&) {
    GSApi::local().Edit([](PlayerData& player) {
        UAccountData& account = player.uAccountData;
        account.cube4H.cnt = account.tbox1D.cnt = account.tbox4H.cnt = 0;
    });
});

}  // namespace ShopOpeners
