// The store. It sells whatever the game lists and takes no money.
#pragma once

#include "engine/base/Enum.h"
#include "engine/platform/services/Responder.h"

#include <string>
#include <vector>

namespace engine {

NAMED_ENUM(ProductType, consumable, nonConsumable, subscription);
NAMED_ENUM(PurchaseFailure, PurchasingUnavailable, ProductUnavailable, UserCancelled, PaymentDeclined);

struct Product {
    std::string id;
    ProductType type = ProductType::consumable;
    std::string storeId;
    std::string price = "$0.99";  // as it is shown
    std::string currency = "USD";
    bool isAvailable = true;
    std::string receipt;  // of a delivered product
};

class Store {
public:
    static Store& Get();

    /// After a good answer, what the player owns from earlier runs is delivered again.
    void Open(std::vector<Product> catalogue, Delegate<void(bool)> onOpened);
    /// Null for what the catalogue lacks.
    const Product* Find(const std::string& id) const;

    /// Ends in `onDelivered` or `onFailed`.
    void Buy(const std::string& id);
    /// Delivers what the player owns, then answers.
    void Restore(Delegate<void(bool)> onDone);
    /// Hands over a product unasked, as a store does with a payment that went through late.
    void Deliver(const std::string& id);

    std::vector<Product> products;  // empty until the store is open

    Delegate<void(const Product&)> onDelivered;
    Delegate<void(const Product&, PurchaseFailure)> onFailed;

    Responder opening;
    Responder buying;
    Responder restoring;

private:
    void EndPurchase(const std::string& id, Outcome outcome);
    void DeliverOwned();

    int receipts_ = 0;
};

}  // namespace engine
