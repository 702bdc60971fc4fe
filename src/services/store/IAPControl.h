// The library's door to the store: prices, one purchase at a time, and whatever the store delivers unasked.
#pragma once

#include "engine/base/Delegate.h"

#include <string>
#include <string_view>

namespace engine {
struct Product;
}

namespace Zelkin::IAPControl {

using OnResult = engine::Delegate<void(bool success)>;
using OnRestored = engine::Delegate<void(const std::string& id)>;

inline constexpr char CACHED_PRICE_PREFIX[] = "_PRODUCT_PRICE_";

/// Opens the store, or joins the attempt that is under way; a callback that is given replaces the kept one. After 13 s
/// the result is false, though the store may still open. `onPurchaseRestored` gets every product but the one being
/// bought.
void Init(OnResult onStoreInitialized, OnRestored onPurchaseRestored);
/// Hears of a payment for which no `Purchase` waits any more, as after a restart, just before `onPurchaseRestored`. The
/// store will not tell of it again. What was merely owned before is no payment.
void SetOnPaidLate(OnRestored onPaidLate);
/// The store has answered, well or not.
bool isInitialized();
bool canUse();
bool hasPurchaseRestoredCallback();

/// The store's own text; until it is open, that of the last run. Empty when it has never told one.
std::string GetLocalizedPrice(std::string_view id);
inline float GetPrice(std::string_view /*id*/) {
    return 0.99f;
}
/// Null unless `canUse`.
const engine::Product* GetProduct(const std::string& id);

/// A second purchase takes over: the first caller hears nothing, and its product, if it comes, counts as restored.
void Purchase(const std::string& id, OnResult onPurchased);
/// Fails but on Apple's platforms; the other stores restore by themselves.
void RestorePurchases(OnResult onRestore);

}  // namespace Zelkin::IAPControl
