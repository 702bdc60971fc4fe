// Hands every report to several back ends, in the order in which they were added. They get the same parameters, so one
// sees what those before it have set. Their maker initialises them.
#pragma once

#include "services/analytics/AnalyticsImpl.h"

#include <memory>
#include <vector>

namespace Zelkin {

// Loops over `impls_` for each report and calls the same overload on each back end.
// `parameterType` stays `Any` here, because each back end converts for itself when its own
// overload is called. `Init` is not overridden, so options given to this object go no further. A
// report newly added to `AnalyticsImpl` needs its loop here as well, or the base's version would
// swallow it. With no back end added, reports are dropped.
class MultiAnalyticsImpl : public AnalyticsImpl {
public:
    // Shares ownership of the back end. It must not be null, as the loops call through it
    // untested, and one added twice gets each report twice. Returning the object lets calls be
    // chained.
    MultiAnalyticsImpl& AddImpl(std::shared_ptr<AnalyticsImpl> impl) {
        impls_.push_back(std::move(impl));
        return *this;
    }

    void TrackClientError(Text code, Text where, Text desc) override {
        // Should a back end throw, the ones after it miss the report.
        for (auto& impl : impls_) impl->TrackClientError(code, where, desc);
    }
    void TrackServerError(Text code, Text where, Text desc) override {
        for (auto& impl : impls_) impl->TrackServerError(code, where, desc);
    }
    void RecordCustomException(Text name, Text reason, Text stackTrace) override {
        for (auto& impl : impls_) impl->RecordCustomException(name, reason, stackTrace);
    }

    // The id is not stored, so a back end added later does not learn it.
    void SetUserId(Text uid, Text name) override {
        for (auto& impl : impls_) impl->SetUserId(uid, name);
    }
    // The texts are views that need only last for this call; a back end that wants them later has
    // to copy them.
    void TrackLogin(Text uid, Text platformType) override {
        for (auto& impl : impls_) impl->TrackLogin(uid, platformType);
    }
    void TrackView(Text view, Text extra) override {
        for (auto& impl : impls_) impl->TrackView(view, extra);
    }
    void TrackPromotionClickDownload(Text appId) override {
        for (auto& impl : impls_) impl->TrackPromotionClickDownload(appId);
    }
    void TrackPromotionInstalled(Text appId) override {
        for (auto& impl : impls_) impl->TrackPromotionInstalled(appId);
    }
    void TrackSocial(Text action, int amount) override {
        for (auto& impl : impls_) impl->TrackSocial(action, amount);
    }

    void TrackWatchAds(Text view) override {
        for (auto& impl : impls_) impl->TrackWatchAds(view);
    }
    // A back end of the `StringString` kind makes its own `AnalyticTexts` out of the `Dict`. What
    // it sets there stays in its copy and does not reach the back ends after it.
    void TrackWatchAds(Text view, Dict parameters) override {
        for (auto& impl : impls_) impl->TrackWatchAds(view, parameters);
    }
    // Here a `StringObject` back end is the one that converts, while one that overrides this
    // overload works on the shared entries.
    void TrackWatchAds(Text view, AnalyticTexts parameters) override {
        for (auto& impl : impls_) impl->TrackWatchAds(view, parameters);
    }
    void TrackWatchAdsComplete(Text view) override {
        for (auto& impl : impls_) impl->TrackWatchAdsComplete(view);
    }
    void TrackWatchAdsComplete(Text view, Dict parameters) override {
        for (auto& impl : impls_) impl->TrackWatchAdsComplete(view, parameters);
    }
    void TrackWatchAdsComplete(Text view, AnalyticTexts parameters) override {
        for (auto& impl : impls_) impl->TrackWatchAdsComplete(view, parameters);
    }

    void TrackBuy(Text item, int amount, Text where) override {
        for (auto& impl : impls_) impl->TrackBuy(item, amount, where);
    }
    void TrackBuyComplete(Text item, int amount, Text where) override {
        for (auto& impl : impls_) impl->TrackBuyComplete(item, amount, where);
    }
    void TrackUse(Text item, int amount, Text where) override {
        for (auto& impl : impls_) impl->TrackUse(item, amount, where);
    }
    // Each back end gets the purchase for itself, so two that both record payments hold one record
    // each, not one between them.
    void TrackPurchasing(Text productId, float price, Text desc) override {
        for (auto& impl : impls_) impl->TrackPurchasing(productId, price, desc);
    }
    void TrackPurchaseComplete(Text productId, float price, Text desc) override {
        for (auto& impl : impls_) impl->TrackPurchaseComplete(productId, price, desc);
    }

    void TrackTutorial(int tutorialId) override {
        for (auto& impl : impls_) impl->TrackTutorial(tutorialId);
    }
    void TrackTutorialStart(int tutorialId) override {
        for (auto& impl : impls_) impl->TrackTutorialStart(tutorialId);
    }
    void TrackTutorialEnd(int tutorialId) override {
        for (auto& impl : impls_) impl->TrackTutorialEnd(tutorialId);
    }
    void TrackPlaying(int gameId) override {
        for (auto& impl : impls_) impl->TrackPlaying(gameId);
    }
    void TrackPlayingStart(int gameId) override {
        for (auto& impl : impls_) impl->TrackPlayingStart(gameId);
    }
    // This plain form reaches only the plain overload of each back end; it is not turned into a
    // call with empty parameters.
    void TrackPlayingEnd(int gameId, float score, bool clear) override {
        for (auto& impl : impls_) impl->TrackPlayingEnd(gameId, score, clear);
    }
    void TrackPlayingEnd(int gameId, float score, bool clear, Dict parameters) override {
        for (auto& impl : impls_) impl->TrackPlayingEnd(gameId, score, clear, parameters);
    }
    void TrackPlayingEnd(int gameId, float score, bool clear, AnalyticTexts parameters) override {
        for (auto& impl : impls_) impl->TrackPlayingEnd(gameId, score, clear, parameters);
    }

    void TrackCustomEvent(Text eventName) override {
        for (auto& impl : impls_) impl->TrackCustomEvent(eventName);
    }
    // With one back end of each kind, the `StringObject` one is given this `Dict` directly and the
    // `StringString` one gets it through the base's conversion, whichever was added first.
    void TrackCustomEvent(Text eventName, Dict parameters) override {
        for (auto& impl : impls_) impl->TrackCustomEvent(eventName, parameters);
    }
    void TrackCustomEvent(Text eventName, AnalyticTexts parameters) override {
        for (auto& impl : impls_) impl->TrackCustomEvent(eventName, parameters);
    }

private:
    // The order here is the order of the calls, so a back end that sets parameters for others has
    // to be added before them.
    std::vector<std::shared_ptr<AnalyticsImpl>> impls_;
};

}  // namespace Zelkin
