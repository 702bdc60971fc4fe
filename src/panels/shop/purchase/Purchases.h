// The steps that purchases have in common.
#pragma once

#include "Common.h"
#include "model/enums/Economy.h"

#include <string>

namespace Purchases {

/// Takes real money, behind the store's overlay; a purchase that fails opens the purchase error. The store may answer
/// after the buyer's panel and scene have gone, so what hands over the goods must have no owner.
void PayInStore(const std::string& storeId, Action onPaid);

/// The card for bought coins or gems, and the thanks after it.
void ShowBought(TYPE_REWARD type, int amount, Action onShown = {});
void ShowError();

}  // namespace Purchases
