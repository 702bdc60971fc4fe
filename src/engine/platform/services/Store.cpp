/*
 * Takes a purchase from `Buy` through the `buying` responder and the checkout screen to
 * `EndPurchase`, which either reports a failure or calls `Deliver`. Two records decide what is
 * handed over again: a cloud file of what the player owns, and a preference for each product that
 * this installation has received. `Open` delivers what is in the first but not in the second, and
 * `Restore` delivers all that is owned and listed.
 */
#include "engine/platform/services/Store.h"

#include "engine/base/EventLog.h"
#include "engine/base/Text.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/services/Cloud.h"

namespace engine {
namespace {

constexpr const char* OwnedFile = "purchases.txt";  // one id a line

std::string DeliveredKey(const std::string& id) {
    return "_STORE_DELIVERED_" + id;
}

void KeepAsOwned(const Product& product) {
    // Consumables are not recorded, so neither `Open` nor `Restore` brings them back.
    if (product.type == ProductType::consumable) return;
    std::string owned = Cloud::Read(OwnedFile);
    // An id is written once however often it is bought, so a restore delivers it once.
    if (std::ranges::count(Split(owned, "\n"), product.id) == 0) Cloud::Write(OwnedFile, owned + product.id + "\n");
}

}  // namespace

Store& Store::Get() {
    return PerSession<Store>();
}

void Store::Open(std::vector<Product> catalogue, Delegate<void(bool)> onOpened) {
    opening.Answer([this, catalogue = std::move(catalogue), onOpened](Outcome outcome) {
        if (outcome != Outcome::done) return onOpened(false);
        products = catalogue;
        // The catalogue is set before this call, so the game can already use `Find` in it, and it
        // hears of the opening before any owned product arrives.
        Guarded(onOpened, true);
        DeliverOwned(false);
    });
}

const Product* Store::Find(const std::string& id) const {
    auto found = std::ranges::find(products, id, &Product::id);
    return found == products.end() ? nullptr : &*found;
}

std::string Store::StoreIdOf(const Product& product) const {
    auto found = product.storeIds.find(name);
    // An empty store id counts as none.
    return found == product.storeIds.end() || found->second.empty() ? product.id : found->second;
}

void Store::Buy(const std::string& id) {
    buying.Answer([this, id](Outcome outcome) {
        // The product is looked up by id only now, and again in `EndPurchase`, because `Open` may
        // replace the catalogue in between and leave a pointer into it dangling.
        const Product* product = Find(id);
        // Without a checkout screen nobody is asked, and the outcome of `buying` decides the
        // purchase.
        if (outcome != Outcome::done || !product || !product->isAvailable || !checkoutScreen)
            return EndPurchase(id, outcome);
        checkoutScreen(*product, [this, id](Outcome choice) { EndPurchase(id, choice); });
    });
}

void Store::Restore(Delegate<void(bool)> onDone) {
    restoring.Answer([this, onDone](Outcome outcome) {
        onDone(outcome == Outcome::done && Guarded(&Store::DeliverOwned, this, true));
    });
}

void Store::Deliver(const std::string& id) {
    const Product* listed = Find(id);
    if (!listed) return;
    // The receipt goes on a copy, so the catalogue's entry stays without one.
    Product product = *listed;
    product.receipt = "local-" + std::to_string(++receipts_);
    // The mark is set before the game is told. A later `Open` then passes the product over, while
    // `Restore` ignores the mark.
    if (product.type != ProductType::consumable) Preferences::SetInt(DeliveredKey(id), 1);
    EventLog::Note("store delivered " + id);
    Guarded(onDelivered, product);
}

void Store::EndPurchase(const std::string& id, Outcome outcome) {
    using enum PurchaseFailure;
    const Product* product = Find(id);
    // The game still learns which id failed, from a product that carries nothing else. An empty
    // catalogue means the store is not open, which has a reason of its own.
    if (!product) return onFailed({.id = id}, products.empty() ? PurchasingUnavailable : ProductUnavailable);
    if (!product->isAvailable) return onFailed(*product, ProductUnavailable);
    if (outcome == Outcome::refused) return onFailed(*product, UserCancelled);
    // Ownership is recorded before delivery. If that fails, the purchase is reported as declined
    // and nothing is handed over.
    if (outcome == Outcome::failed || !Guarded(KeepAsOwned, *product)) return onFailed(*product, PaymentDeclined);
    Deliver(id);
}

void Store::DeliverOwned(bool again) {
    // `Deliver` passes over a blank piece or an id that the catalogue no longer lists.
    for (const std::string& id : Split(Cloud::Read(OwnedFile), "\n")) {
        if (again || !Preferences::Has(DeliveredKey(id))) Deliver(id);
    }
}

}  // namespace engine
