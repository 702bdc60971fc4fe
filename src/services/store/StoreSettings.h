// What the game sells for real money, and where failed purchases are reported: content/settings/StoreSettings.yaml.
#pragma once

#include "engine/platform/services/Store.h"
#include "enginekit/objects/SingletonSO.h"

#include <map>
#include <string>
#include <vector>

namespace Zelkin {

struct RequestHeader {
    static void Describe(auto& d) {
        d.Field("key", &RequestHeader::key);
        d.Field("value", &RequestHeader::value);
    }

    std::string key, value;
};

struct StoreProductInfo {
    static void Describe(auto& d) {
        d.Field("id", &StoreProductInfo::id);
        d.Field("type", &StoreProductInfo::type);
        d.Field("googlePlayId", &StoreProductInfo::googlePlayId);
        d.Field("appleAppStoreId", &StoreProductInfo::appleAppStoreId);
        d.Field("price", &StoreProductInfo::price);
    }

    std::string id;  // the game's: "no_ads"
    engine::ProductType type = engine::ProductType::consumable;
    std::string googlePlayId, appleAppStoreId;  // the game's id unless given
    std::string price;                          // in the pretend shop; a real store has its own
};

class StoreSettings : public SingletonSO<StoreSettings> {
public:
    static void Describe(auto& d) {
        d.Field("useServer", &StoreSettings::useServer);
        d.Field("useSecure", &StoreSettings::useSecure);
        d.Field("reportErrorUri", &StoreSettings::reportErrorUri);
        d.Field("requestHeaders", &StoreSettings::requestHeaders);
        d.Field("products", &StoreSettings::products);
    }

    void AddProducts(std::vector<engine::Product>& catalogue) const;

    bool reportErrorToServer() const { return useServer && !reportErrorUri.empty(); }
    bool UseSecureConnect() const { return useSecure; }
    const std::string& GetReportErrorUri() const { return reportErrorUri; }
    /// Of two with one key, the later holds.
    std::map<std::string, std::string> GetHeaders() const;

    bool useServer = false;
    bool useSecure = false;
    std::string reportErrorUri;
    std::vector<RequestHeader> requestHeaders;
    std::vector<StoreProductInfo> products;
};

}  // namespace Zelkin
