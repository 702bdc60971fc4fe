// The store. It sells whatever the game lists and takes no money.
#pragma once

#include "engine/base/Enum.h"
#include "engine/platform/services/Responder.h"

#include <map>
#include <string>
#include <vector>

namespace engine {

NAMED_ENUM(ProductType, consumable, nonConsumable, subscription);
NAMED_ENUM(PurchaseFailure, PurchasingUnavailable, ProductUnavailable, UserCancelled, PaymentDeclined);

struct Product {
    std::string id;
    ProductType type = ProductType::consumable;
    std::map<std::string, std::string> storeIds;  // by the name of the store
    std::string price = "$0.99";                  // as it is shown
    std::string currency = "USD";
    bool isAvailable = true;
    std::string receipt;  // of a delivered product
};

class Store {
public:
    static Store& Get();

    /// After a good answer, what the player owns is delivered, unless this installation has had it.
    void Open(std::vector<Product> catalogue, Delegate<void(bool)> onOpened);
    /// Null for what the catalogue lacks.
    const Product* Find(const std::string& id) const;
    /// What this store calls it: the game's id unless the product names another.
    std::string StoreIdOf(const Product& product) const;

    /// Ends in `onDelivered` or `onFailed`.
    void Buy(const std::string& id);
    /// Delivers what the player owns, then answers.
    void Restore(Delegate<void(bool)> onDone);
    /// Hands over a product unasked, as a store does with a payment that went through late.
    void Deliver(const std::string& id);

    std::string name = "Local";
    std::vector<Product> products;  // empty until the store is open

    Delegate<void(const Product&)> onDelivered;
    Delegate<void(const Product&, PurchaseFailure)> onFailed;

    Responder opening;
    Responder buying;
    Responder restoring;

    /// Asks the player about a purchase that `buying` has let through.
    Delegate<void(const Product&, OnOutcome)> checkoutScreen;

private:
    void EndPurchase(const std::string& id, Outcome outcome);
    void DeliverOwned(bool again);

    int receipts_ = 0;
};

}  // namespace engine
