// The package shop: the free box, cars and pets for black gems, and packages for real money. It asks for its offers
// again after every purchase and whenever a countdown ends.
#pragma once

#include "panels/shop/shelves/PanelShopBase.h"

struct EUIEvent;
struct EventShopProduct;
class ItemEventShopList;
class RemainTimer;

class PanelEventShop : public PanelShopBase {
public:
    /// What cannot be bought comes last.
    static std::vector<std::shared_ptr<EventShopProduct>> ParseResponse(const Dict& json);

    /// Waits its turn behind a request that is under way.
    void RequestReloadInfo();

    void OnFrame() override;

    static void Describe(auto& d) {
        PanelShopBase::Describe(d);
        d.Field("remainTimer", &PanelEventShop::remainTimer);
    }

    Ref<RemainTimer> remainTimer;  // until the offers change
    std::vector<Ref<ItemEventShopList>> items;

protected:
    void InitPanel() override;
    void CreateItems(const Dict& reply) override;

private:
    void RequestInfo();
    bool IsPurchaseUnderWay() const;
    void OnPurchased(const EUIEvent&) { RequestReloadInfo(); }
    void OnItemEnabled(const EUIEvent&) { isOutdated_ = true; }

    bool isRequesting_ = false;
    int queuedReloads_ = 0;
    bool isOutdated_ = false;  // a countdown has ended
};
