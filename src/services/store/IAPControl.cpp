/*
 * Runs the game's dealings with the platform store through one Till per session, which holds the
 * flags, waiting callbacks and timers. Init hands over the catalogue and hooks ProcessPurchase and
 * OnPurchaseFailed to the store; OnStoreAnswered then saves the prices and sets the state.
 * Purchase leaves a stored mark, and a delivery is sorted by that mark and by the id being bought
 * into an awaited purchase, a late payment or a restored product.
 */
#include "services/store/IAPControl.h"

#include "engine/platform/Device.h"
#include "engine/platform/services/Store.h"
#include "enginekit/device/DeviceUtil.h"
#include "enginekit/tasks/TaskUtil.h"
#include "services/store/StoreSettings.h"
#include "storage/EncryptedPrefs.h"
#include "storage/transfer/RequestUtil.h"

#include <set>

namespace Zelkin::IAPControl {
namespace {

using engine::Product;
using engine::Store;

constexpr float StoreTimeout = 13;  // real seconds

struct Till {
    bool isCalledInitialize = false;  // under way
    bool isInitialized = false;
    bool isReady = false;
    OnResult onStoreInitialized;
    Task checkTimeout;

    std::optional<std::string> buying;  // the id of the purchase in progress
    OnResult onPurchased;
    OnRestored onPaidLate;
    OnRestored onPurchaseRestored;
    // Only consumables are entered here.
    std::set<std::string> receipts;  // of what has been delivered

    OnResult onRestoredCallback;
    Task waitRestoreTask;
};

Till& till() {
    return engine::PerSession<Till>();
}

std::string PriceKey(std::string_view id) {
    return std::string(CACHED_PRICE_PREFIX).append(id);
}

/// Set from the order to the store's answer, which may come in a later run.
std::string OrderedKey(const std::string& id) {
    return "_PRODUCT_ORDERED_" + id;
}

// Ends an attempt after the store's answer, the timeout or an Init that finds the store open.
// Clearing the flag lets a later Init try again after a timeout.
void ReportInitialized(bool success) {
    till().checkTimeout.Stop();
    till().isCalledInitialize = false;
    // The callback is taken out before it is called, so one that calls Init again can leave a new
    // callback without having it wiped.
    std::exchange(till().onStoreInitialized, {})(success);
}

void OnStoreAnswered(bool isOpen) {
    for (const Product& product : Store::Get().products) {
        // Filled only while empty, so later products do not change a code that is already set.
        if (DeviceUtil::GetCurrencyCode().empty()) DeviceUtil::SetCurrencyCode(product.currency);
        EncryptedPrefs::SetString(PriceKey(product.id), product.price);
    }
    // Both flags are set before the report, so a callback that asks canUse sees the new state.
    till().isInitialized = true;
    till().isReady = isOpen;
    ReportInitialized(isOpen);
}

void EndPurchase(bool success) {
    till().buying.reset();
    std::exchange(till().onPurchased, {})(success);
}

// The order mark goes in any case, but the waiting caller hears of the failure only if this is the
// product being bought.
void FailPurchaseOf(const std::string& id) {
    EncryptedPrefs::DeleteKey(OrderedKey(id));
    if (till().buying == id) EndPurchase(false);
}

void ProcessPurchase(const Product& product) {
    if (product.receipt.empty()) return FailPurchaseOf(product.id);
    const bool isConsumable = product.type == engine::ProductType::consumable;
    if (isConsumable && !till().receipts.insert(product.receipt).second) return;  // one payment, told twice

    // Read before the mark is deleted, since it decides below whether a non-consumable was paid
    // for or merely owned. If "no_ads" was ordered in an earlier run, onPaidLate and
    // onPurchaseRestored are both told; without the mark, only the latter.
    const bool wasOrdered = EncryptedPrefs::HasKey(OrderedKey(product.id));
    EncryptedPrefs::DeleteKey(OrderedKey(product.id));
    if (till().buying == product.id) return EndPurchase(true);
    if (isConsumable || wasOrdered) till().onPaidLate(product.id);
    till().onPurchaseRestored(product.id);
}

void OnPurchaseFailed(const Product& product, engine::PurchaseFailure reason) {
    const StoreSettings& settings = StoreSettings::instance();
    if (!settings.reportErrorToServer()) return FailPurchaseOf(product.id);

    engine::WebForm form;
    form.AddField("uid", DeviceUtil::GetUniqueIdentifier());
    form.AddField("pid", Store::Get().StoreIdOf(product));
    form.AddField("reason", EnumName(reason));
    // The caller hears of the failure only when the request calls back, whatever it brings. The id
    // is copied because the product reference may not outlive this call.
    RequestUtil::Api(settings.GetReportErrorUri(), form, settings.GetHeaders(), settings.UseSecureConnect(),
                     [id = product.id](const std::optional<Dict>&) { FailPurchaseOf(id); });
}

void ReportRestored(bool success) {
    till().waitRestoreTask.Stop();
    std::exchange(till().onRestoredCallback, {})(success);
}

}  // namespace

void Init(OnResult onStoreInitialized, OnRestored onPurchaseRestored) {
    if (onStoreInitialized) till().onStoreInitialized = onStoreInitialized;
    if (onPurchaseRestored) till().onPurchaseRestored = onPurchaseRestored;
    if (canUse()) return ReportInitialized(true);
    if (std::exchange(till().isCalledInitialize, true)) return;

    till().checkTimeout = TaskUtil::DelayCall(
        StoreTimeout, [] { ReportInitialized(false); }, /*realtime=*/true);
    std::vector<Product> catalogue;
    StoreSettings::instance().AddProducts(catalogue);
    // The handlers are in place before Open, so a delivery made while the store opens finds them.
    Store::Get().onDelivered = ProcessPurchase;
    Store::Get().onFailed = OnPurchaseFailed;
    Store::Get().Open(std::move(catalogue), OnStoreAnswered);
}

void SetOnPaidLate(OnRestored onPaidLate) {
    till().onPaidLate = std::move(onPaidLate);
}

bool isInitialized() {
    return till().isInitialized;
}

bool canUse() {
    return till().isInitialized && till().isReady;
}

bool hasPurchaseRestoredCallback() {
    return bool(till().onPurchaseRestored);
}

std::string GetLocalizedPrice(std::string_view id) {
    const Product* product = GetProduct(std::string(id));
    // The live price needs an open store and a text that is not empty; otherwise the saved one is
    // read, under a key such as "_PRODUCT_PRICE_no_ads".
    return product && !product->price.empty() ? product->price : EncryptedPrefs::GetString(PriceKey(id));
}

const Product* GetProduct(const std::string& id) {
    return canUse() ? Store::Get().Find(id) : nullptr;
}

void Purchase(const std::string& id, OnResult onPurchased) {
    // Kept before the checks, so that a refusal reaches this caller.
    till().onPurchased = onPurchased;
    const Product* product = GetProduct(id);
    if (!product || !product->isAvailable) return EndPurchase(false);
    till().buying = id;
    // Written before the order goes out, so an answer that comes during Buy or in a later run
    // still finds the mark.
    EncryptedPrefs::SetBool(OrderedKey(id), true);
    Store::Get().Buy(id);
}

void RestorePurchases(OnResult onRestore) {
    using enum engine::Platform;
    till().onRestoredCallback = onRestore;
    const engine::Platform platform = engine::Device::Get().platform;
    if (!canUse() || (platform != iosPlayer && platform != macPlayer)) return ReportRestored(false);

    // A timer left by an earlier call would otherwise end this one too soon.
    till().waitRestoreTask.Stop();
    till().waitRestoreTask = TaskUtil::DelayCall(
        StoreTimeout, [] { ReportRestored(false); }, /*realtime=*/true);
    Store::Get().Restore(ReportRestored);
}

}  // namespace Zelkin::IAPControl
