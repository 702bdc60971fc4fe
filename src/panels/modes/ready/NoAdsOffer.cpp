/*
 * Sells the no-ads product in two steps, first the store's payment, then the server's BuyEvent,
 * and animates the button that offers it. The callbacks hold their own copies of the request and
 * the name, so they need nothing from the panel that called.
 */
#include "panels/modes/ready/NoAdsOffer.h"

#include "core/text/Localization2.h"
#include "model/DRequestParam.h"
#include "panels/shop/purchase/PanelPackagePurchaseResult.h"
#include "panels/shop/purchase/Purchases.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "services/store/IAPControl.h"
#include "ui/PopupControl.h"

void BuyNoAds() {
    const Dict product = GSApi::local().GetProdPackNoAds();
    DRequestParam rp;
    rp.Add("pcode", product["id"]);

    const auto onBought = [name = Localization2::Get(product["name"].AsText())](const Dict&) {
        if (!PopupControl::IsStoreLoadingOpened()) return;  // paid late: the player may be in a run by now
        const auto result = PopupControl::OpenPopup<PanelPackagePurchaseResult>(TYPE_POPUP::packagePurchaseResult);
        if (result) result->Init({}, TYPE_POPUP::buyCompleteEventShop, name);
    };
    Purchases::PayInStore(product["sid"].AsText(), [rp, onBought] {
        GSApi::impl().BuyEvent(rp, onBought, [](TYPE_ERROR_MSG) { Purchases::ShowError(); });
    });
}

void ButtonNoAds::OnCreated() {
    BindObjectToggle::OnCreated();
    if (!tweener) tweener = object().Get<engine::TweenPosition>();
    Switch(false);
    if (Zelkin::IAPControl::isInitialized()) return;
    // The flag may be on before the store is ready, so the button looks at it again once the store
    // is initialized.
    engine::Routines::After(engine::Until(Zelkin::IAPControl::isInitialized), {this, [this] { OnVisible(); }});
}

void ButtonNoAds::Switch(bool on) {
    if (!tweener) return;
    // Going back to the start serves both cases: it hides the button when off and lets the slide
    // run from its beginning when on.
    tweener->StopAt(0);
    if (on && Zelkin::IAPControl::canUse()) tweener->PlayForward();
}
