#pragma once

#include "model/records/DPrice.h"
#include "panels/shop/money/PanelNeedCoin.h"
#include "ui/PopupControl.h"

/// For a price that the wallet cannot pay: opens the panel that tells where more of that money is.
inline void OfferMoney(TYPE_MONEY type, int price) {
    if (type == TYPE_MONEY::cube) PopupControl::OpenPopup(TYPE_POPUP::needCube);
    if (type == TYPE_MONEY::bube) PopupControl::OpenPopup(TYPE_POPUP::needBlackCube);
    if (type != TYPE_MONEY::coin) return;
    if (const auto panel = PopupControl::OpenPopup<PanelNeedCoin>(TYPE_POPUP::needCoin)) panel->Init(price);
}

inline void OfferMoney(const DPrice& price) {
    OfferMoney(price.type, price.price);
}
