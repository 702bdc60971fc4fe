// The events and parameters that every analytics service hears. A back end adds how they are sent.
#pragma once

#include "services/analytics/AnalyticsImpl.h"

namespace Zelkin {

class VocabularyAnalyticsImpl : public AnalyticsImpl {
public:
    using AnalyticsImpl::TrackCustomEvent, AnalyticsImpl::TrackPlayingEnd;
    using AnalyticsImpl::TrackWatchAds, AnalyticsImpl::TrackWatchAdsComplete;

    AnalyticParameterType parameterType() const override { return AnalyticParameterType::StringString; }

    void TrackClientError(Text code, Text where, Text desc) override;
    void TrackServerError(Text code, Text where, Text desc) override;
    void RecordCustomException(Text name, Text reason, Text stackTrace) override;

    void TrackLogin(Text uid, Text platformType) override;
    void TrackView(Text view, Text extra) override;
    void TrackPromotionClickDownload(Text appId) override;
    void TrackPromotionInstalled(Text appId) override;
    void TrackSocial(Text action, int amount) override;

    void TrackWatchAds(Text view) override;
    void TrackWatchAds(Text view, AnalyticTexts parameters) override;
    void TrackWatchAdsComplete(Text view) override;
    void TrackWatchAdsComplete(Text view, AnalyticTexts parameters) override;

    void TrackBuy(Text item, int amount, Text where) override;
    void TrackBuyComplete(Text item, int amount, Text where) override;
    void TrackUse(Text item, int amount, Text where) override;
    void TrackPurchasing(Text productId, float price, Text desc) override;
    void TrackPurchaseComplete(Text productId, float price, Text desc) override;

    void TrackTutorial(int tutorialId) override;
    void TrackTutorialStart(int tutorialId) override;
    void TrackTutorialEnd(int tutorialId) override;
    void TrackPlaying(int gameId) override;
    void TrackPlayingStart(int gameId) override;
    void TrackPlayingEnd(int gameId, float score, bool clear) override;
    void TrackPlayingEnd(int gameId, float score, bool clear, AnalyticTexts parameters) override;

    void TrackCustomEvent(Text eventName) override;
    void TrackCustomEvent(Text eventName, AnalyticTexts parameters) override;

protected:
    virtual void _CustomEvent(Text eventName, const AnalyticTexts& parameters) = 0;
    virtual void _Error(Text id, Text code, Text where, const AnalyticTexts& parameters) = 0;
    virtual void _Transaction(Text productId, float price) = 0;
};

}  // namespace Zelkin
