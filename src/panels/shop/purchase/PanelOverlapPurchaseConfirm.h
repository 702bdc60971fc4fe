// Warns that a package holds a car or a pet that the player has. It leads on to the package if anything in it is new.
#pragma once

#include "panels/shop/packs/EventShopProduct.h"
#include "ui/common/PanelConfirmBase.h"

class PanelOverlapPurchaseConfirm : public PanelConfirmBase {
public:
    void Init(const DReward& overlapInfo, const EventShopProduct& productInfo, bool canBuy);
    std::string GetDesc(const DReward& overlapInfo) const;
    void Close() override;

private:
    EventShopProduct productInfo_;
    bool canBuy_ = false;
};
