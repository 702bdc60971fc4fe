#include "Rooms.h"
#include "enginekit/animation/AnimationEndListener.h"
#include "panels/shop/money/MoneyState.h"
#include "panels/shop/money/PanelNeedBlackGem.h"
#include "panels/shop/money/PanelNeedCoin.h"
#include "panels/shop/money/PanelNeedCube.h"
#include "panels/shop/packs/EventShopButton.h"
#include "panels/shop/packs/EventShopProductImage.h"
#include "panels/shop/packs/EventShopPurchaseWay.h"
#include "panels/shop/packs/ItemEventShopList.h"
#include "panels/shop/packs/PanelEventShop.h"
#include "panels/shop/purchase/PanelBuyComplete.h"
#include "panels/shop/purchase/PanelBuyConfirm.h"
#include "panels/shop/purchase/PanelOverlapPurchaseConfirm.h"
#include "panels/shop/purchase/PanelPackagePurchaseConfirm.h"
#include "panels/shop/purchase/PanelPackagePurchaseResult.h"
#include "panels/shop/purchase/PanelRandomBoxPurchaseResult.h"
#include "panels/shop/purchase/PanelWarnGuestPay.h"
#include "panels/shop/shelves/PanelShopCoin.h"
#include "panels/shop/shelves/PanelShopCube.h"
#include "panels/shop/units/ItemShopUnit.h"
#include "panels/shop/units/ShopLinkButtons.h"
#include "panels/shop/units/UnitShopList.h"
#include "scenes/looks/Base3DView.h"
#include "ui/widgets/RemainTimer.h"

void Rooms::Shops() {
    using engine::RegisterComponents;
    RegisterComponents<MoneyState, BuyableMoneyState, PanelNeedCoin, PanelNeedCube, PanelNeedBlackGem>();
    RegisterComponents<PanelShopCoin, ItemShopCoin, PanelShopCube, ItemShopCube>();
    RegisterComponents<PanelEventShop, ItemEventShopList, EventShopList, EventShopProductImage, EventShopPurchaseWay,
                       EventShopButton>();
    RegisterComponents<PanelBuyConfirm, PanelBuyComplete, PanelWarnGuestPay, PanelPackagePurchaseConfirm,
                       PanelOverlapPurchaseConfirm, PanelPackagePurchaseResult, PanelRandomBoxPurchaseResult>();
    RegisterComponents<ItemShopCar, ItemShopPet, PlimboShopList, PetShopList, PlimboShopLinkButton,
                       PetShopLinkButton>();
}
