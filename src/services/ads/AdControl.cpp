/*
 * Forwards each call to the implementation held by the session, after a check that there is one.
 * SetImpl or Init puts it there, and calls made earlier are dropped, not kept for later. Results
 * of full-screen ads come back through the callback that the caller handed in.
 */
#include "services/ads/AdControl.h"

#include "engine/base/Session.h"
#include "services/ads/AdServiceMobile.h"

namespace Zelkin::AdControl {
namespace {

std::shared_ptr<AdServiceImpl>& Impl() {
    // Starts out as null in a new session, which is what every check below tests for.
    return engine::PerSession<std::shared_ptr<AdServiceImpl>>();
}

}  // namespace

void SetImpl(std::shared_ptr<AdServiceImpl> impl) {
    Impl() = std::move(impl);
}

void Init(const Options& options, bool disabledDefaultAd, bool checkGDPRConsent, bool autoFetch,
          OnResult onInitialized) {
    if (!Impl()) SetImpl(std::make_shared<AdServiceMobile>());
    // The flag disabledDefaultAd arrives as isPurchasedNoAds, so true keeps the banner of
    // AdServiceMobile from showing.
    Impl()->Init(options, disabledDefaultAd, checkGDPRConsent, autoFetch, onInitialized);
}

void Init(std::shared_ptr<AdServiceImpl> impl, const Options& options, bool disabledDefaultAd, bool checkGDPRConsent,
          bool autoFetch, OnResult onInitialized) {
    // Set first, so that the other Init finds it and makes no default; a null one still ends up as
    // an AdServiceMobile.
    SetImpl(std::move(impl));
    Init(options, disabledDefaultAd, checkGDPRConsent, autoFetch, onInitialized);
}

bool isInited() {
    return Impl() && Impl()->isInited();
}

bool available() {
    return Impl() && Impl()->available();
}

Relays::RelayLink<bool>* onInitialized() {
    // The link belongs to the current implementation: listeners do not move along when SetImpl
    // puts another in its place, and the pointer should not be kept across that.
    return Impl() ? &Impl()->onInitialized() : nullptr;
}

Relays::RelayLink<float>* onOpenedAd() {
    return Impl() ? &Impl()->onOpenedAd() : nullptr;
}

bool GetGDPRConsent() {
    return Impl() && Impl()->GetGDPRConsent();
}

void SetGDPRConsent(bool confirm) {
    if (Impl()) Impl()->SetGDPRConsent(confirm);
}

void SetNoAdsPurchased(bool purchased) {
    // Without an implementation the purchase is not remembered here, so it has to be passed to
    // Init as well.
    if (Impl()) Impl()->SetNoAdsPurchased(purchased);
}

bool isVisibleBanner() {
    return Impl() && Impl()->isVisibleBanner();
}

void SetFirstBannerDelay(int duration) {
    if (Impl()) Impl()->SetFirstBannerDelay(duration);
}

void SetBannerPosition(AdBannerPositionType position) {
    if (Impl()) Impl()->SetBannerPosition(position);
}

void ShowBanner(bool forceReload) {
    if (Impl()) Impl()->ShowBanner(forceReload);
}

void HideBanner(bool forceDestroy) {
    if (Impl()) Impl()->HideBanner(forceDestroy);
}

bool isRequestInterstitialTimeout() {
    return Impl() && Impl()->isRequestInterstitialTimeout();
}

bool CanShowInterstitial() {
    // AdServiceImpl answers true unless a subclass overrides it, so true alone does not promise
    // that an ad is loaded.
    return Impl() && Impl()->CanShowInterstitial();
}

void ShowInterstitial(OnResult onComplete, int timeout) {
    // The callback then runs before this call returns, so callers must have set up beforehand
    // whatever it takes down.
    Impl() ? Impl()->ShowInterstitial(onComplete, timeout) : onComplete(false);
}

void CancelInterstitial() {
    if (Impl()) Impl()->CancelInterstitial();
}

void FetchInterstitial() {
    if (Impl()) Impl()->FetchInterstitial();
}

bool isRequestVideoTimeout() {
    return Impl() && Impl()->isRequestVideoTimeout();
}

bool CanShowRewardVideo() {
    return Impl() && Impl()->CanShowRewardVideo();
}

void ShowRewardVideo(OnResult onComplete, int timeout) {
    Impl() ? Impl()->ShowRewardVideo(onComplete, timeout) : onComplete(false);
}

void CancelRewardVideo() {
    if (Impl()) Impl()->CancelRewardVideo();
}

void FetchRewardVideo() {
    if (Impl()) Impl()->FetchRewardVideo();
}

void FetchAll() {
    if (Impl()) Impl()->FetchAll();
}

void OpenTestSuite() {
    if (Impl()) Impl()->OpenTestSuite();
}

}  // namespace Zelkin::AdControl
