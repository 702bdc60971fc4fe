// Analytics through the platform's own service and its crash log. Until that service has said that it is ready, events
// are dropped. The game only starts the service, with `InitOnly`.
#pragma once

#include "services/analytics/VocabularyAnalyticsImpl.h"

namespace Zelkin {

class PlatformAnalyticsImpl : public VocabularyAnalyticsImpl, public engine::Tracked {
public:
    static void InitOnly(Action onReady = {});
    AnalyticsImpl& Init(const Options& options) override;

    void TrackClientError(Text code, Text where, Text desc) override;
    void SetUserId(Text uid, Text name) override;
    void TrackLogin(Text uid, Text platformType) override;
    void TrackView(Text view, Text extra) override;

private:
    void _CustomEvent(Text eventName, const AnalyticTexts& parameters) override;
    void _Error(Text id, Text, Text, const AnalyticTexts& parameters) override { _CustomEvent(id, parameters); }
    void _Transaction(Text productId, float price) override;

    bool isInitialized_ = false;
};

}  // namespace Zelkin
