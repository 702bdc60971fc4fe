// The library's door to ads: it hands every request to one `AdServiceImpl`, which explains the operations. Without one,
// questions answer false, showing fails at once and the rest does nothing. The game shows its full-screen ads through
// `AdInterstitialUtil` and `AdRewardVideoUtil`.
#pragma once

#include "services/ads/AdServiceImpl.h"

#include <memory>

namespace Zelkin::AdControl {

using Options = AdServiceImpl::Options;
using OnResult = AdServiceImpl::OnResult;

/// Does not initialise it.
void SetImpl(std::shared_ptr<AdServiceImpl> impl);
/// Makes an `AdServiceMobile` when there is no implementation yet.
void Init(const Options& options, bool disabledDefaultAd, bool checkGDPRConsent, bool autoFetch,
          OnResult onInitialized);
void Init(std::shared_ptr<AdServiceImpl> impl, const Options& options, bool disabledDefaultAd, bool checkGDPRConsent,
          bool autoFetch, OnResult onInitialized);
bool isInited();
bool available();

// Null without an implementation.
Relays::RelayLink<bool>* onInitialized();
Relays::RelayLink<float>* onOpenedAd();

bool GetGDPRConsent();
void SetGDPRConsent(bool confirm);
void SetNoAdsPurchased(bool purchased);

bool isVisibleBanner();
void SetFirstBannerDelay(int duration);
void SetBannerPosition(AdBannerPositionType position);
void ShowBanner(bool forceReload = false);
void HideBanner(bool forceDestroy = false);

bool isRequestInterstitialTimeout();
bool CanShowInterstitial();
void ShowInterstitial(OnResult onComplete, int timeout);
void CancelInterstitial();
void FetchInterstitial();

bool isRequestVideoTimeout();
bool CanShowRewardVideo();
void ShowRewardVideo(OnResult onComplete, int timeout);
void CancelRewardVideo();
void FetchRewardVideo();

void FetchAll();
void OpenTestSuite();

}  // namespace Zelkin::AdControl
