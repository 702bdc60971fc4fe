/*
 * Imitates the ad service with flags and a timer, so that callers go through the same calls and
 * callbacks as with a real network.
 */
#include "services/ads/AdServiceEditor.h"

#include "enginekit/tasks/TaskUtil.h"

namespace Zelkin {

void AdServiceEditor::Init(const Options&, bool isPurchasedNoAds, bool, bool, OnResult onInitialized) {
    isPurchasedNoAds_ = isPurchasedNoAds;
    // Added before the report, which empties the listener list; the callback thus runs before Init
    // returns.
    if (onInitialized) this->onInitialized().AddListener(onInitialized);
    isInited_ = true;
    ReportInitialized();
}

void AdServiceEditor::ShowBanner(bool forceReload) {
    if (!isInited_ || isPurchasedNoAds_) return;
    if (forceReload) bannerVisible_ = false;
    if (bannerDelay_.Admits([this] { ShowBanner(true); })) bannerVisible_ = true;
}

void AdServiceEditor::HideBanner(bool) {
    // Otherwise a banner still waiting for its delay would appear after being hidden.
    bannerDelay_.StopWaiting();
    bannerVisible_ = false;
}

void AdServiceEditor::Pretend(OnResult onComplete) const {
    if (!isInited_) return onComplete(false);
    // Runs in real time, not game time.
    TaskUtil::DelayCall(
        0.5f, [onComplete] { onComplete(true); }, /*realtime=*/true);
}

}  // namespace Zelkin
