#pragma once

#include "model/records/DPrice.h"
#include "panels/shop/money/PanelNeedCoin.h"
#include "ui/PopupControl.h"

/// For a price that the wallet cannot pay: opens the panel that leads to more coins or more gems.
inline void OfferMoney(const DPrice& price) {
    if (price.type == TYPE_MONEY::cube) PopupControl::OpenPopup(TYPE_POPUP::needCube);
    if (price.type != TYPE_MONEY::coin) return;
    if (const auto panel = PopupControl::OpenPopup<PanelNeedCoin>(TYPE_POPUP::needCoin)) panel->Init(price.price);
}
