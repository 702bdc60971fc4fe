#include "Opener.h"
#include "model/records/DMoney.h"
#include "panels/shop/money/PanelNeedCoin.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "ui/PopupControl.h"

namespace ShopOpeners {

const Opener needCoins("needCoins", [](const std::string& missing) {
    PopupControl::OpenPopup<PanelNeedCoin>(TYPE_POPUP::needCoin)->Init(G.MONEY->coin + std::stoi(missing));
});

const Opener spendTickets("spendTickets", [](const std::string&) {
    GSApi::local().Edit([](PlayerData& player) {
        UAccountData& account = player.uAccountData;
        account.cube4H.cnt = account.tbox1D.cnt = account.tbox4H.cnt = 0;
    });
});

}  // namespace ShopOpeners
