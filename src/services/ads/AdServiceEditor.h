// Ads without an ad network: every full-screen ad succeeds after half a second, and the banner is a flag.
#pragma once

#include "services/ads/AdServiceImpl.h"
#include "services/ads/BannerDelay.h"

namespace Zelkin {

class AdServiceEditor : public AdServiceImpl {
public:
    void Init(const Options& options, bool isPurchasedNoAds, bool checkGDPRConsent, bool autoFetch,
              OnResult onInitialized) override;
    bool isInited() const override { return isInited_; }
    void SetNoAdsPurchased(bool purchased) override { isPurchasedNoAds_ = purchased; }

    bool isVisibleBanner() const override { return bannerVisible_; }
    void SetFirstBannerDelay(int duration) override { bannerDelay_.Set(duration); }
    void ShowBanner(bool forceReload) override;
    void HideBanner(bool forceDestroy) override;

    void ShowInterstitial(OnResult onComplete, int /*timeout*/) override { Pretend(onComplete); }
    void ShowRewardVideo(OnResult onComplete, int /*timeout*/) override { Pretend(onComplete); }

private:
    void Pretend(OnResult onComplete) const;

    bool isInited_ = false;
    bool isPurchasedNoAds_ = false;
    bool bannerVisible_ = false;
    BannerDelay bannerDelay_;
};

}  // namespace Zelkin
