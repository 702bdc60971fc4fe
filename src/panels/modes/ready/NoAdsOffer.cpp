#include "panels/modes/ready/NoAdsOffer.h"

#include "core/text/Localization2.h"
#include "model/DRequestParam.h"
#include "panels/shop/purchase/PanelPackagePurchaseResult.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "services/store/IAPControl.h"
#include "ui/PopupControl.h"

namespace {

void OnNoAdsFailed() {
    PopupControl::ToggleStoreLoadingPopup(false);
    PopupControl::OpenPopup(TYPE_POPUP::purchaseError);
}

void OnNoAdsBought(const std::string& name) {
    PopupControl::ToggleStoreLoadingPopup(false);
    const auto result = PopupControl::OpenPopup<PanelPackagePurchaseResult>(TYPE_POPUP::packagePurchaseResult);
    if (result) result->Init({}, TYPE_POPUP::buyCompleteEventShop, name);
}

}  // namespace

void BuyNoAds() {
    const Dict product = GSApi::local().GetProdPackNoAds();
    const std::string name = Localization2::Get(product["name"].AsText());
    DRequestParam rp;
    rp.Add("pcode", product["id"]);

    PopupControl::ToggleStoreLoadingPopup(true);
    Zelkin::IAPControl::Purchase(product["sid"].AsText(), [rp, name](bool isPaid) {
        if (!isPaid) return OnNoAdsFailed();
        GSApi::impl().BuyEvent(
            rp, [name](const Dict&) { OnNoAdsBought(name); }, [](TYPE_ERROR_MSG) { OnNoAdsFailed(); });
    });
}

void ButtonNoAds::OnCreated() {
    BindObjectToggle::OnCreated();
    if (!tweener) tweener = object().Get<engine::TweenPosition>();
    Switch(false);
    if (Zelkin::IAPControl::isInitialized()) return;
    engine::Routines::After(engine::Until(Zelkin::IAPControl::isInitialized), {this, [this] { OnVisible(); }});
}

void ButtonNoAds::Switch(bool on) {
    if (!tweener) return;
    tweener->StopAt(0);
    if (on && Zelkin::IAPControl::canUse()) tweener->PlayForward();
}
