/*
 * Counts the clears and fails of the session, decides from them and the player's progress whether
 * an ad is due, and runs it from muting to result. The rule-based Show ends in the one that takes
 * a string, whose callback cleans up, updates the counts and only then lets the caller go on.
 */
#include "services/ads/AdInterstitialUtil.h"

#include "flow/cloud/GameData.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "services/ads/AdBreak.h"
#include "services/ads/AdControl.h"
#include "services/analytics/AnalyticHelper.h"
#include "ui/PopupControl.h"

namespace AdInterstitialUtil {
namespace {

struct Counts {
    bool IsDue(AdInterstitialLocation location, int finalClearedStageId) const {
        const bool endsARun = location == AdInterstitialLocation::clear || location == AdInterstitialLocation::fail;
        if (!endsARun) return finalClearedStageId >= 2;
        // With stage 3 cleared, a first clear gives false and the second true; the fails are
        // counted apart from the clears.
        return finalClearedStageId >= 3 && (clearCount >= 2 || failCount >= 3);
    }

    /// The first ad that fails is tried again at the next chance; after that the player is left in peace.
    void NoteEnd(bool success) {
        // A success leaves adLoadFailed alone. It is not set back within the session, so after a
        // first failure at clearCount 2 the next clear is due again, and from the second failure
        // on each one clears both counts.
        if (success || ++adLoadFailed >= 2) clearCount = failCount = 0;
    }

    int clearCount = 0;
    int failCount = 0;
    int adLoadFailed = 0;
};

}  // namespace

void Show(AdInterstitialLocation location, Action onComplete) {
    Counts& counts = engine::PerSession<Counts>();
    // Counted before the checks, so runs that may not show an ad yet still bring the next one
    // closer.
    if (location == AdInterstitialLocation::clear) ++counts.clearCount;
    if (location == AdInterstitialLocation::fail) ++counts.failCount;
    if (GameData::instance().IsPurchasedNoAds() || !counts.IsDue(location, G.ME->finalClearedStageId))
        return onComplete();
    Show(engine::EnumName(location), onComplete);
}

void ShowIf(bool canShow, AdInterstitialLocation location, Action onComplete) {
    canShow ? Show(location, onComplete) : onComplete();
}

void Show(const std::string& location, Action onComplete) {
    // Muting, listener and block popup come before the request, because a failure may call onEnd
    // at once.
    AdBreak::Begin([location](int elapsed) { AnalyticHelper::ReportInterstitialAdShow(location, elapsed); });
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    AnalyticHelper::ReportInterstitialAdClick(location);

    const auto onEnd = [location, onComplete](bool success) {
        AdBreak::End();
        // Asks for the next ad now, to have it loaded by the next break.
        Zelkin::AdControl::FetchInterstitial();
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        AnalyticHelper::ReportInterstitialAdEnd(location, success);
        engine::PerSession<Counts>().NoteEnd(success);
        onComplete();
    };
    Zelkin::AdControl::ShowInterstitial(onEnd, AdBreak::LoadTimeout);
}

}  // namespace AdInterstitialUtil
