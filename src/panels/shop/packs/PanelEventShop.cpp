/*
 * Loads the shop's offers and keeps the rows in step with them. RequestInfo sends the request,
 * CreateItems takes the reply, and isRequesting_ makes reloads queue in between. A finished
 * purchase asks for a reload directly, whereas a countdown merely sets isOutdated_, which OnFrame
 * acts on when no purchase is under way.
 */
#include "panels/shop/packs/PanelEventShop.h"

#include "model/events/Payloads.h"
#include "panels/shop/packs/ItemEventShopList.h"
#include "server/GSApi.h"
#include "ui/PopupControl.h"
#include "ui/widgets/RemainTimer.h"

#include <algorithm>

std::vector<std::shared_ptr<EventShopProduct>> PanelEventShop::ParseResponse(const Dict& json) {
    std::vector<std::shared_ptr<EventShopProduct>> products;
    for (const Value& item : json["items"].AsList()) {
        // The index is the place in the server's list; the sort below moves offers without
        // changing it.
        products.push_back(std::make_shared<EventShopProduct>(std::ssize(products), item.AsDict()));
    }
    std::ranges::stable_sort(products, {}, &EventShopProduct::block);
    return products;
}

void PanelEventShop::RequestReloadInfo() {
    if (!isRequesting_) return RequestInfo();
    ++queuedReloads_;
}

// The server sells what it listed last. New offers in the middle of a purchase would swap the goods under the
// player's hand.
void PanelEventShop::OnFrame() {
    if (isOutdated_ && !IsPurchaseUnderWay()) RequestReloadInfo();
}

void PanelEventShop::InitPanel() {
    Listen(PlimboEventType::SUCCESS_EVENT_SHOP_PURCHASE, &PanelEventShop::OnPurchased);
    Listen(PlimboEventType::EVENT_SHOP_ITEM_ENABLED, &PanelEventShop::OnItemEnabled);
    remainTimer->Init({this, [this] { isOutdated_ = true; }});
    RequestInfo();
    PanelShopBase::InitPanel();
}

void PanelEventShop::CreateItems(const Dict& reply) {
    isRequesting_ = false;
    remainTimer->Set(reply["remain"].AsInt());

    const auto products = ParseResponse(reply);
    while (items.size() < products.size()) items.push_back(AddRow<ItemEventShopList>(ItemEventShopList::Template));
    for (size_t i = 0; i < items.size(); ++i) {
        // Surplus rows stay for later use: after five offers, a reply with three fills three rows
        // and hides two.
        items[i]->object().SetActive(i < products.size());
        if (i < products.size()) items[i]->SetData(products[i]);
    }
    ArrangeRows(std::ssize(products));

    if (queuedReloads_ == 0) return;
    // One reply releases one queued reload; the next waits for the reply to this one.
    --queuedReloads_;
    RequestInfo();
}

void PanelEventShop::RequestInfo() {
    PopupControl::ToggleMiniLoadingPopup(true);
    isRequesting_ = true;
    // Cleared on sending, so a countdown that ends before the reply counts for a further reload.
    isOutdated_ = false;
    GSApi::impl().GetEventShopProducts({this, &PanelEventShop::ProcInit_Complete},
                                       {this, &PanelEventShop::ProcInit_Error});
}

bool PanelEventShop::IsPurchaseUnderWay() const {
    return PopupControl::GetTopPopup().get() != this || PopupControl::IsBlockOpened() || PopupControl::IsLoading();
}
