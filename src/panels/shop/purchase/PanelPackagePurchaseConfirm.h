// Shows a package with its price, and buys it. It stays open under whatever explains why that did not work.
#pragma once

#include "panels/shop/packs/EventShopProduct.h"
#include "panels/shop/purchase/PanelPackageCards.h"

class EventShopPurchaseWay;

class PanelPackagePurchaseConfirm : public PanelPackageCards {
public:
    static void Open(const EventShopProduct& data);
    void Init(const EventShopProduct& data);

    void OnClick_Buy();
    void Close() override;

    static void Describe(auto& d) {
        PanelPackageCards::Describe(d);
        d.Field("btnBuy", &PanelPackagePurchaseConfirm::btnBuy);
        d.Field("purchaseWay", &PanelPackagePurchaseConfirm::purchaseWay);
    }

    Ref<engine::Button> btnBuy;
    Ref<EventShopPurchaseWay> purchaseWay;

protected:
    void InitPanel() override;

private:
    void RequestPurchaseByGoods();
    void RequestPurchaseByCash();
    void Deliver();

    EventShopProduct data_;
    bool isCloseFired_ = false;
};
