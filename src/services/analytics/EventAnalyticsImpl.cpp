/*
 * Hands events, errors and payments to the engine's one `Analytics` object and holds no state
 * itself.
 */
#include "services/analytics/EventAnalyticsImpl.h"

#include "engine/platform/services/Analytics.h"
#include "enginekit/device/DeviceUtil.h"

namespace Zelkin {

using engine::Analytics;

AnalyticsImpl& EventAnalyticsImpl::Init(const Options& options) {
    // `at` throws when "API_KEY" is missing, before the setup is touched.
    Analytics::Get().setup = {
        .apiKey = options.at("API_KEY"), .reportsCrashes = true, .logsErrors = true, .reportsLocation = true};
    return *this;
}

// The user's name is not passed on.
void EventAnalyticsImpl::SetUserId(Text uid, Text) {
    Analytics::Get().SetUserId(uid);
}

void EventAnalyticsImpl::_CustomEvent(Text eventName, const AnalyticTexts& parameters) {
    Analytics::Get().LogEvent(eventName, parameters.entries());
}

void EventAnalyticsImpl::_Error(Text id, Text code, Text where, const AnalyticTexts& parameters) {
    Analytics::Get().LogError(id, code, where, parameters.entries());
}

void EventAnalyticsImpl::_Transaction(Text productId, float price) {
    // The currency code is read from the device at each payment, so `price` has to be in that
    // currency.
    Analytics::Get().LogPayment(productId, 1, price, DeviceUtil::GetCurrencyCode());
}

}  // namespace Zelkin
