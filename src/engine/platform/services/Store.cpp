#include "engine/platform/services/Store.h"

#include "engine/base/EventLog.h"
#include "engine/base/Text.h"
#include "engine/platform/services/Cloud.h"

namespace engine {
namespace {

constexpr const char* OwnedFile = "purchases.txt";  // one id a line

void KeepAsOwned(const Product& product) {
    if (product.type == ProductType::consumable) return;
    std::string owned = Cloud::Read(OwnedFile);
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
        Guarded(onOpened, true);
        DeliverOwned();
    });
}

const Product* Store::Find(const std::string& id) const {
    auto found = std::ranges::find(products, id, &Product::id);
    return found == products.end() ? nullptr : &*found;
}

void Store::Buy(const std::string& id) {
    buying.Answer([this, id](Outcome outcome) { EndPurchase(id, outcome); });
}

void Store::Restore(Delegate<void(bool)> onDone) {
    restoring.Answer(
        [this, onDone](Outcome outcome) { onDone(outcome == Outcome::done && Guarded(&Store::DeliverOwned, this)); });
}

void Store::Deliver(const std::string& id) {
    const Product* listed = Find(id);
    if (!listed) return;
    Product product = *listed;
    product.receipt = "local-" + std::to_string(++receipts_);
    EventLog::Note("store delivered " + id);
    Guarded(onDelivered, product);
}

void Store::EndPurchase(const std::string& id, Outcome outcome) {
    using enum PurchaseFailure;
    const Product* product = Find(id);
    if (!product) return onFailed({.id = id}, products.empty() ? PurchasingUnavailable : ProductUnavailable);
    if (!product->isAvailable) return onFailed(*product, ProductUnavailable);
    if (outcome == Outcome::refused) return onFailed(*product, UserCancelled);
    if (outcome == Outcome::failed || !Guarded(KeepAsOwned, *product)) return onFailed(*product, PaymentDeclined);
    Deliver(id);
}

void Store::DeliverOwned() {
    for (const std::string& id : Split(Cloud::Read(OwnedFile), "\n")) Deliver(id);
}

}  // namespace engine
