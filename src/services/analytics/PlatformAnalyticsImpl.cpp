#include "services/analytics/PlatformAnalyticsImpl.h"

#include "core/text/Format.h"
#include "engine/platform/services/Analytics.h"
#include "enginekit/device/DeviceUtil.h"

namespace Zelkin {

using engine::Analytics;

void PlatformAnalyticsImpl::InitOnly(Action onReady) {
    Analytics::Get().Start([onReady](bool isAvailable) {
        isAvailable ? onReady() : Log::Error("the platform's analytics are not available");
    });
}

AnalyticsImpl& PlatformAnalyticsImpl::Init(const Options&) {
    InitOnly({this, [this] { isInitialized_ = true; }});
    return *this;
}

void PlatformAnalyticsImpl::TrackClientError(Text code, Text where, Text desc) {
    VocabularyAnalyticsImpl::TrackClientError(code, where, desc);
    Analytics::Get().LogForCrashReport(fmt::format("{}:: {}:: {}", where, code, desc));
}

void PlatformAnalyticsImpl::SetUserId(Text uid, Text) {
    if (!isInitialized_) return;
    Analytics::Get().SetUserId(uid);
    Analytics::Get().SetCrashReportUserId(uid);
}

void PlatformAnalyticsImpl::TrackLogin(Text uid, Text platformType) {
    if (!isInitialized_) return;
    Analytics::Get().SetProperty("platform", platformType);
    VocabularyAnalyticsImpl::TrackLogin(uid, platformType);
    Analytics::Get().SetCrashReportUserId(uid);
}

void PlatformAnalyticsImpl::TrackView(Text view, Text extra) {
    if (!isInitialized_) return;
    Analytics::Get().SetScreen(view, extra);
    VocabularyAnalyticsImpl::TrackView(view, extra);
}

void PlatformAnalyticsImpl::_CustomEvent(Text eventName, const AnalyticTexts& parameters) {
    if (isInitialized_) Analytics::Get().LogEvent(eventName, parameters.entries());
}

void PlatformAnalyticsImpl::_Transaction(Text productId, float price) {
    _CustomEvent(EVENT_PURCHASING,
                 {{"productId", productId}, {"price", ToText(price)}, {"currency", DeviceUtil::GetCurrencyCode()}});
}

}  // namespace Zelkin
