// The library's door to analytics: each report goes, as it is, to the one back end. The game's own events are in
// `AnalyticHelper`.
#pragma once

#include "Common.h"
#include "services/analytics/AnalyticTexts.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace Zelkin {
class AnalyticsImpl;
}

namespace Zelkin::AnalyticControl {

using Options = std::map<std::string, std::string, std::less<>>;
using Text = std::string_view;

/// With an `EventAnalyticsImpl`. Until then reports are dropped, but for exceptions, which go to the log.
void Init(const Options& options);
void Init(std::shared_ptr<AnalyticsImpl> impl, const Options& options);

void TrackClientError(Text code, Text where, Text desc);
void TrackServerError(Text code, Text where, Text desc);
void RecordCustomException(Text name, Text reason, Text stackTrace);

void SetUserId(Text uid, Text name);
void TrackLogin(Text uid, Text platformType);
void TrackView(Text view, Text extra);
void TrackPromotionClickDownload(Text appId);
void TrackPromotionInstalled(Text appId);
void TrackSocial(Text action, int amount);

void TrackWatchAds(Text view);
void TrackWatchAds(Text view, Dict parameters);
void TrackWatchAds(Text view, AnalyticTexts parameters);
void TrackWatchAdsComplete(Text view);
void TrackWatchAdsComplete(Text view, Dict parameters);
void TrackWatchAdsComplete(Text view, AnalyticTexts parameters);

void TrackBuy(Text item, int amount, Text where = {});
void TrackBuyComplete(Text item, int amount, Text where = {});
void TrackUse(Text item, int amount, Text where = {});
void TrackPurchasing(Text productId, float price, Text desc);
void TrackPurchaseComplete(Text productId, float price, Text desc);

void TrackTutorial(int tutorialId);
void TrackTutorialStart(int tutorialId);
void TrackTutorialEnd(int tutorialId);
void TrackPlaying(int gameId);
void TrackPlayingStart(int gameId);
void TrackPlayingEnd(int gameId, float score, bool clear);
void TrackPlayingEnd(int gameId, float score, bool clear, Dict parameters);
void TrackPlayingEnd(int gameId, float score, bool clear, AnalyticTexts parameters);

void TrackCustomEvent(Text eventName);
void TrackCustomEvent(Text eventName, Dict parameters);
void TrackCustomEvent(Text eventName, AnalyticTexts parameters);

}  // namespace Zelkin::AnalyticControl
