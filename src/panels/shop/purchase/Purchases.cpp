/*
 * Takes a store payment from overlay to answer, and opens the panels that show a bought reward or
 * an error.
 */
#include "panels/shop/purchase/Purchases.h"

#include "panels/shop/purchase/PanelPackagePurchaseResult.h"
#include "services/store/IAPControl.h"
#include "ui/PopupControl.h"

void Purchases::PayInStore(const std::string& storeId, Action onPaid) {
    PopupControl::ToggleStoreLoadingPopup(true);
    Zelkin::IAPControl::Purchase(storeId, [onPaid](bool isPaid) {
        // Comes before the overlay check, so that a payment is acted on even when the overlay has
        // gone. A failure in that case passes without an error popup.
        if (isPaid) engine::Guarded(onPaid);
        if (!PopupControl::IsStoreLoadingOpened()) return;  // the player has given up and left the scene
        PopupControl::ToggleStoreLoadingPopup(false);
        if (!isPaid) ShowError();
    });
}

void Purchases::ShowBought(TYPE_REWARD type, int amount, Action onShown) {
    const auto result = PopupControl::OpenPopup<PanelPackagePurchaseResult>(TYPE_POPUP::packagePurchaseResult);
    // Without a panel there is nothing to hook onShown to, so it does not run.
    if (!result) return;
    result->Init({DReward(type, 0, amount)}, TYPE_POPUP::buyComplete);
    result->onEndOpening = [onShown](const PopupDepthControl::PopupInfo&) { onShown(); };
}

void Purchases::ShowError() {
    PopupControl::ToggleMiniLoadingPopup(false);
    PopupControl::OpenPopup(TYPE_POPUP::purchaseError);
}
