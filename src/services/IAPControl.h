// The library's door to the store. So far there is no store behind it.
#pragma once

#include "Common.h"
#include "StandIn.h"

#include <string>

namespace Zelkin::IAPControl {

inline void Init(Delegate<void(bool)> onStoreInitialized,
                 Delegate<void(const std::string& id)> /*onPurchaseRestored*/) {
    StandIn("IAPControl.Init");
    onStoreInitialized(false);
}

/// The store's own text for a product's price; empty when it has never told one.
inline std::string GetLocalizedPrice(std::string_view /*productId*/) {
    StandIn("IAPControl.GetLocalizedPrice");
    return "";
}

}  // namespace Zelkin::IAPControl
