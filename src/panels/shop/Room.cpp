#include "Rooms.h"
#include "panels/shop/money/MoneyState.h"
#include "panels/shop/money/PanelNeedBlackGem.h"
#include "panels/shop/money/PanelNeedCoin.h"
#include "panels/shop/money/PanelNeedCube.h"
#include "panels/shop/packs/EventShopButton.h"
#include "panels/shop/purchase/PanelBuyComplete.h"
#include "panels/shop/purchase/PanelBuyConfirm.h"
#include "panels/shop/purchase/PanelWarnGuestPay.h"
#include "panels/shop/units/ShopLinkButtons.h"

void Rooms::Shops() {
    using engine::RegisterComponents;
    RegisterComponents<MoneyState, BuyableMoneyState, PanelNeedCoin, PanelNeedCube, PanelNeedBlackGem>();
    RegisterComponents<PanelBuyConfirm, PanelBuyComplete, PanelWarnGuestPay>();
    RegisterComponents<EventShopButton>();
    RegisterComponents<PlimboShopLinkButton, PetShopLinkButton>();
}
