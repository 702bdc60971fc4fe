/*
 * Turns the loaded settings into the forms that the store and the error report take: catalogue
 * entries and a header map.
 */
#include "services/store/StoreSettings.h"

namespace Zelkin {

void StoreSettings::AddProducts(std::vector<engine::Product>& catalogue) const {
    for (const StoreProductInfo& info : products) {
        // Appends, so entries already in the catalogue stay. Fields not named here keep the
        // defaults of Product.
        catalogue.push_back({.id = info.id,
                             .type = info.type,
                             .storeIds = {{"GooglePlay", info.googlePlayId}, {"AppleAppStore", info.appleAppStoreId}},
                             .price = info.price});
    }
}

std::map<std::string, std::string> StoreSettings::GetHeaders() const {
    std::map<std::string, std::string> headers;
    for (const auto& [key, value] : requestHeaders) headers[key] = value;
    return headers;
}

}  // namespace Zelkin
