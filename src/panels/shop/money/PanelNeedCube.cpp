/*
 * Either hands its purchase callback to the gem shop and goes without a tween, or closes and
 * reports that once.
 */
#include "panels/shop/money/PanelNeedCube.h"

#include "panels/shop/shelves/PanelShopBase.h"
#include "ui/PopupControl.h"

void PanelNeedCube::OnClickBuy() {
    DestroyWithoutTween();
    if (const auto shop = PopupControl::OpenPopup<PanelShopBase>(TYPE_POPUP::cubeShop)) shop->onPurchase = onPurchase;
}

void PanelNeedCube::Close() {
    DestroyWithTween();
    std::exchange(onClickClose, {})();
}
