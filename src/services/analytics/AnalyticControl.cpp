/*
 * Passes each report, with its arguments unchanged, to the back end that `Impl` holds. `Impl`
 * makes an `EarlyAnalytics` on first use, so a report may come before `Init`; `Init` then puts the
 * real back end in its place. No report is kept or repeated, so what the earlier back end dropped
 * does not reach the later one.
 */
#include "services/analytics/AnalyticControl.h"

#include "engine/base/Session.h"
#include "services/analytics/EventAnalyticsImpl.h"

namespace Zelkin::AnalyticControl {
namespace {

/// A file can fail before analytics have started, and that must not pass unseen.
class EarlyAnalytics : public AnalyticsImpl {
    // The stack trace is left out of the log line.
    void RecordCustomException(Text name, Text reason, Text) override { Log::Error("{}: {}", name, reason); }
};

// Returns a reference to the stored pointer, so that `Init` can assign through it. The pointer is
// not null on return: if `Init` is given a null one, the next call here puts an `EarlyAnalytics`
// back.
std::shared_ptr<AnalyticsImpl>& Impl() {
    auto& impl = engine::PerSession<std::shared_ptr<AnalyticsImpl>>();
    if (!impl) impl = std::make_shared<EarlyAnalytics>();
    return impl;
}

}  // namespace

void Init(const Options& options) {
    Init(std::make_shared<EventAnalyticsImpl>(), options);
}

void Init(std::shared_ptr<AnalyticsImpl> impl, const Options& options) {
    // The swap must come first, or the options would go to the back end that is being replaced. A
    // second `Init` replaces the back end again.
    Impl() = std::move(impl);
    Impl()->Init(options);
}

void TrackClientError(Text code, Text where, Text desc) {
    Impl()->TrackClientError(code, where, desc);
}

void TrackServerError(Text code, Text where, Text desc) {
    Impl()->TrackServerError(code, where, desc);
}

void RecordCustomException(Text name, Text reason, Text stackTrace) {
    Impl()->RecordCustomException(name, reason, stackTrace);
}

void SetUserId(Text uid, Text name) {
    Impl()->SetUserId(uid, name);
}

void TrackLogin(Text uid, Text platformType) {
    Impl()->TrackLogin(uid, platformType);
}

void TrackView(Text view, Text extra) {
    Impl()->TrackView(view, extra);
}

void TrackPromotionClickDownload(Text appId) {
    Impl()->TrackPromotionClickDownload(appId);
}

void TrackPromotionInstalled(Text appId) {
    Impl()->TrackPromotionInstalled(appId);
}

void TrackSocial(Text action, int amount) {
    Impl()->TrackSocial(action, amount);
}

// The three overloads differ in the form of their parameters. Which one the caller picks decides
// which overload of the back end is called; any conversion is left to the back end.
void TrackWatchAds(Text view) {
    Impl()->TrackWatchAds(view);
}

void TrackWatchAds(Text view, Dict parameters) {
    Impl()->TrackWatchAds(view, parameters);
}

// The copy shares its entries with the caller's object, so a key that a back end sets here shows
// up there too.
void TrackWatchAds(Text view, AnalyticTexts parameters) {
    Impl()->TrackWatchAds(view, parameters);
}

void TrackWatchAdsComplete(Text view) {
    Impl()->TrackWatchAdsComplete(view);
}

void TrackWatchAdsComplete(Text view, Dict parameters) {
    Impl()->TrackWatchAdsComplete(view, parameters);
}

void TrackWatchAdsComplete(Text view, AnalyticTexts parameters) {
    Impl()->TrackWatchAdsComplete(view, parameters);
}

void TrackBuy(Text item, int amount, Text where) {
    Impl()->TrackBuy(item, amount, where);
}

void TrackBuyComplete(Text item, int amount, Text where) {
    Impl()->TrackBuyComplete(item, amount, where);
}

void TrackUse(Text item, int amount, Text where) {
    Impl()->TrackUse(item, amount, where);
}

// Nothing here ties this report to a later `TrackPurchaseComplete`; the caller has to make both.
void TrackPurchasing(Text productId, float price, Text desc) {
    Impl()->TrackPurchasing(productId, price, desc);
}

void TrackPurchaseComplete(Text productId, float price, Text desc) {
    Impl()->TrackPurchaseComplete(productId, price, desc);
}

void TrackTutorial(int tutorialId) {
    Impl()->TrackTutorial(tutorialId);
}

void TrackTutorialStart(int tutorialId) {
    Impl()->TrackTutorialStart(tutorialId);
}

void TrackTutorialEnd(int tutorialId) {
    Impl()->TrackTutorialEnd(tutorialId);
}

void TrackPlaying(int gameId) {
    Impl()->TrackPlaying(gameId);
}

// Starts and ends are not matched up either, so an end without a start is passed on like any
// other.
void TrackPlayingStart(int gameId) {
    Impl()->TrackPlayingStart(gameId);
}

void TrackPlayingEnd(int gameId, float score, bool clear) {
    Impl()->TrackPlayingEnd(gameId, score, clear);
}

void TrackPlayingEnd(int gameId, float score, bool clear, Dict parameters) {
    Impl()->TrackPlayingEnd(gameId, score, clear, parameters);
}

void TrackPlayingEnd(int gameId, float score, bool clear, AnalyticTexts parameters) {
    Impl()->TrackPlayingEnd(gameId, score, clear, parameters);
}

void TrackCustomEvent(Text eventName) {
    Impl()->TrackCustomEvent(eventName);
}

void TrackCustomEvent(Text eventName, Dict parameters) {
    Impl()->TrackCustomEvent(eventName, parameters);
}

// The events of `AnalyticHelper` come in here, so a back end has to take or convert
// `AnalyticTexts` to see their parameters.
void TrackCustomEvent(Text eventName, AnalyticTexts parameters) {
    Impl()->TrackCustomEvent(eventName, parameters);
}

}  // namespace Zelkin::AnalyticControl
