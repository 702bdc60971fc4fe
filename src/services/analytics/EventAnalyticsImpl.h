// The game's analytics back end: events, error reports and payments, each in the service's own form.
#pragma once

#include "services/analytics/VocabularyAnalyticsImpl.h"

namespace Zelkin {

class EventAnalyticsImpl : public VocabularyAnalyticsImpl {
public:
    /// Needs the option "API_KEY".
    AnalyticsImpl& Init(const Options& options) override;
    void SetUserId(Text uid, Text name) override;

private:
    void _CustomEvent(Text eventName, const AnalyticTexts& parameters) override;
    void _Error(Text id, Text code, Text where, const AnalyticTexts& parameters) override;
    void _Transaction(Text productId, float price) override;
};

}  // namespace Zelkin
