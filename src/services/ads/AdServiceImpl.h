// What stands behind `AdControl`. This class itself keeps the player's consent, and loads and shows nothing.
#pragma once

#include "core/events/Relay.h"

#include <map>
#include <string>

namespace Zelkin {

enum class AdBannerPositionType { Bottom, Top };

class AdServiceImpl : public engine::Tracked {
public:
    /// "APP_ID", and the ad units "BANNER", "INTERSTITIAL" and "VIDEO".
    using Options = std::map<std::string, std::string, std::less<>>;
    using OnResult = engine::Delegate<void(bool success)>;

    static constexpr char PF_KEY_GDPR_CONSENT[] = "_GDPR_CONSENT";

    virtual ~AdServiceImpl() = default;

    virtual void Init(const Options& /*options*/, bool /*isPurchasedNoAds*/, bool /*checkGDPRConsent*/,
                      bool /*autoFetch*/, OnResult /*onInitialized*/) {}
    virtual bool isInited() const { return false; }
    /// Initialised and online: what a button that offers a video asks.
    virtual bool available() const;

    // Each of these forgets its listeners when it has told them.
    Relays::RelayLink<bool>& onInitialized() { return onInitialized_.link(); }
    /// A full-screen ad has opened, so many seconds after its load began.
    Relays::RelayLink<float>& onOpenedAd() { return onOpenedAd_.link(); }

    bool GetGDPRConsent() const;
    virtual void SetGDPRConsent(bool confirm);
    virtual void SetNoAdsPurchased(bool /*purchased*/) {}

    virtual bool isVisibleBanner() const { return false; }
    /// A banner that is asked for within so many seconds from now comes when they are over.
    virtual void SetFirstBannerDelay(int /*duration*/) {}
    virtual void SetBannerPosition(AdBannerPositionType) {}
    virtual void ShowBanner(bool /*forceReload*/) {}
    virtual void HideBanner(bool /*forceDestroy*/) {}

    // Showing waits `timeout` seconds for an ad that has to be loaded first. It succeeds when the ad ran to its end.
    virtual bool isRequestInterstitialTimeout() const { return false; }
    virtual bool CanShowInterstitial() const { return true; }
    virtual void ShowInterstitial(OnResult onComplete, int /*timeout*/) { onComplete(false); }
    virtual void CancelInterstitial() {}
    virtual void FetchInterstitial() {}

    virtual bool isRequestVideoTimeout() const { return false; }
    virtual bool CanShowRewardVideo() const { return true; }
    virtual void ShowRewardVideo(OnResult onComplete, int /*timeout*/) { onComplete(false); }
    virtual void CancelRewardVideo() {}
    virtual void FetchRewardVideo() {}

    virtual void FetchAll();
    virtual void OpenTestSuite() {}

protected:
    void ReportInitialized();
    void ReportOpenedAd(float elapsed);

private:
    Relays::Relay<bool> onInitialized_;
    Relays::Relay<float> onOpenedAd_;
};

}  // namespace Zelkin
