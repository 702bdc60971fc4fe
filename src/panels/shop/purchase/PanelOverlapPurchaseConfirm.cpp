/*
 * Builds a warning from one overlapping reward and, if the package can still be bought, passes the
 * stored product on to the package panel when it closes.
 */
#include "panels/shop/purchase/PanelOverlapPurchaseConfirm.h"

#include "core/text/Localization2.h"
#include "model/PlimboUtil.h"
#include "panels/shop/purchase/PanelPackagePurchaseConfirm.h"

void PanelOverlapPurchaseConfirm::Init(const DReward& overlapInfo, const EventShopProduct& productInfo, bool canBuy) {
    productInfo_ = productInfo;
    canBuy_ = canBuy;
    // GetDesc reads canBuy_, so the flag has to be set before this call.
    InitWithDesc(GetDesc(overlapInfo));
}

std::string PanelOverlapPurchaseConfirm::GetDesc(const DReward& overlapInfo) const {
    if (!canBuy_) return Localization2::Get("@AD_0262");
    std::string name;
    if (overlapInfo.type == TYPE_REWARD::car) name = PlimboUtil::GetPlimboName(overlapInfo.param);
    if (overlapInfo.type == TYPE_REWARD::pet) name = PlimboUtil::GetPetName(overlapInfo.param);
    return Localization2::Get("@AD_0082|" + name);
}

void PanelOverlapPurchaseConfirm::Close() {
    // The exchange clears the flag first, so a second Close opens no second package panel.
    if (std::exchange(canBuy_, false)) PanelPackagePurchaseConfirm::Open(productInfo_);
    DestroyWithoutTween();
}
