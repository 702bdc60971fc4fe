/*
 * Wraps a rewarded video in the same muting and reporting as an interstitial, but leaves blocking
 * the screen to the caller.
 */
#include "services/ads/AdRewardVideoUtil.h"

#include "services/ads/AdBreak.h"
#include "services/ads/AdControl.h"
#include "services/analytics/AnalyticHelper.h"

void AdRewardVideoUtil::Show(const std::string& location, Delegate<void(bool)> onComplete) {
    // Leaves before anything is muted or reported, so there is nothing to undo.
    if (!Zelkin::AdControl::available()) return onComplete(false);
    AdBreak::Begin([location](int elapsed) { AnalyticHelper::ReportRewardAdShow(location, elapsed); });
    AnalyticHelper::ReportRewardAdClick(location);

    const auto onEnd = [location, onComplete](bool success) {
        // The sound is back before the caller hears the result.
        AdBreak::End();
        Zelkin::AdControl::FetchRewardVideo();
        AnalyticHelper::ReportRewardAdEnd(location, success);
        onComplete(success);
    };
    Zelkin::AdControl::ShowRewardVideo(onEnd, AdBreak::LoadTimeout);
}
