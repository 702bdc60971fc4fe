// Ads from the platform's ad network: one banner, one interstitial and one rewarded video, each asked for as the
// player's consent allows.
#pragma once

#include "services/ads/AdServiceImpl.h"
#include "services/ads/BannerDelay.h"
#include "services/ads/FullScreenAdSlot.h"

namespace Zelkin {

class AdServiceMobile : public AdServiceImpl {
public:
    /// It counts as initialised from this call on, before the network has answered.
    void Init(const Options& options, bool isPurchasedNoAds, bool checkGDPRConsent, bool autoFetch,
              OnResult onInitialized) override;
    bool isInited() const override { return isInited_; }

    void SetGDPRConsent(bool confirm) override;
    void SetNoAdsPurchased(bool purchased) override;

    bool isVisibleBanner() const override { return bannerReady_ && bannerVisible_; }
    void SetFirstBannerDelay(int duration) override { bannerDelay_.Set(duration); }
    /// For the next banner that is made.
    void SetBannerPosition(AdBannerPositionType position) override { adBannerPositionType_ = position; }
    void ShowBanner(bool forceReload) override;
    void HideBanner(bool forceDestroy) override;

    bool isRequestInterstitialTimeout() const override { return interstitial_.isRequestTimeout(); }
    void ShowInterstitial(OnResult onComplete, int timeout) override { interstitial_.Show(onComplete, timeout); }
    void CancelInterstitial() override { interstitial_.Cancel(); }
    void FetchInterstitial() override { interstitial_.Fetch(); }

    bool isRequestVideoTimeout() const override { return video_.isRequestTimeout(); }
    void ShowRewardVideo(OnResult onComplete, int timeout) override { video_.Show(onComplete, timeout); }
    void CancelRewardVideo() override { video_.Cancel(); }
    void FetchRewardVideo() override { video_.Fetch(); }

    /// Asks for ads that are not personalised where the law wants a consent and there is none.
    engine::Ad::Extras CreateAdRequest() const;
    void OpenTestSuite() override;
    /// What the network knows this device by, for receiving test ads.
    static std::string GetTestDeviceId();

private:
    friend class FullScreenAdSlot;

    void OnNetworkReady();
    std::unique_ptr<engine::Ad> NewAd(engine::AdFormat format);
    void CreateBanner();
    void OnBannerEvent(engine::AdEvent event);

    bool isInited_ = false;
    Options options_;
    bool isPurchasedNoAds_ = false;

    std::unique_ptr<engine::Ad> banner_;
    bool bannerReady_ = false;
    bool bannerVisible_ = false;
    BannerDelay bannerDelay_;
    AdBannerPositionType adBannerPositionType_ = AdBannerPositionType::Bottom;

    FullScreenAdSlot interstitial_{*this, engine::AdFormat::interstitial};
    FullScreenAdSlot video_{*this, engine::AdFormat::rewarded};
};

}  // namespace Zelkin
