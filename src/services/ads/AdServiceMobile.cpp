/*
 * Connects the ad service to the platform's network. Init stores the options and starts the
 * network, after which the banner is handled here and each full-screen format by its own slot.
 * Banner events come back to OnBannerEvent, whose flags decide whether ShowBanner can reuse the
 * banner or has to make one.
 */
#include "services/ads/AdServiceMobile.h"

#include "core/ciphers/ConvertUtil.h"
#include "enginekit/device/DeviceUtil.h"

namespace Zelkin {

using engine::AdEvent;
using engine::AdFormat;
using engine::AdNetwork;

void AdServiceMobile::Init(const Options& options, bool isPurchasedNoAds, bool checkGDPRConsent, bool autoFetch,
                           OnResult onInitialized) {
    isPurchasedNoAds_ = isPurchasedNoAds;
    options_ = options;
    // Added before Start, so that the answer of the network cannot come too early for it.
    if (onInitialized) this->onInitialized().AddListener(onInitialized);
    if (DeviceUtil::IsGDPRCountry() && !checkGDPRConsent) SetGDPRConsent(true);

    AdNetwork::Get().pausesAppWhileShowing = true;
    AdNetwork::Get().Start({this, &AdServiceMobile::OnNetworkReady});
    isInited_ = true;
    // Comes last, since loading needs the ad units in options_.
    if (autoFetch) FetchAll();
}

void AdServiceMobile::SetGDPRConsent(bool confirm) {
    AdServiceImpl::SetGDPRConsent(confirm);
    if (DeviceUtil::IsGDPRCountry()) AdNetwork::Get().hasConsent = confirm;
}

void AdServiceMobile::SetNoAdsPurchased(bool purchased) {
    isPurchasedNoAds_ = purchased;
    // Only the banner goes; the purchase does not stop interstitials or videos here.
    if (purchased) HideBanner(true);
}

void AdServiceMobile::ShowBanner(bool forceReload) {
    if (!isInited_ || isPurchasedNoAds_) return;
    if (forceReload) {
        bannerReady_ = bannerVisible_ = false;
        banner_.reset();
    }
    // During the first delay nothing is made; the callback asks again later, with a forced reload.
    if (!bannerDelay_.Admits([this] { ShowBanner(true); })) return;
    // The pointer is tested too, because HideBanner(true) drops the banner without touching
    // bannerReady_.
    if (!banner_ || !bannerReady_) return CreateBanner();
    banner_->Show();
    bannerVisible_ = true;
}

void AdServiceMobile::HideBanner(bool forceDestroy) {
    if (!isInited_) return;
    // Done even when no banner is visible, as one may still be waiting to be shown.
    bannerDelay_.StopWaiting();
    if (isVisibleBanner()) {
        bannerVisible_ = false;
        banner_->Hide();
    }
    if (forceDestroy) banner_.reset();
}

engine::Ad::Extras AdServiceMobile::CreateAdRequest() const {
    if (DeviceUtil::IsGDPRCountry() && !GetGDPRConsent()) return {{"npa", "1"}};
    return {};
}

void AdServiceMobile::OpenTestSuite() {
    AdNetwork::Get().OpenTestSuite(options_["APP_ID"]);
}

std::string AdServiceMobile::GetTestDeviceId() {
    std::string id = ConvertUtil::MD5Sum(DeviceUtil::GetUniqueIdentifier());
    // Only the letters change: "a1f" becomes "A1F".
    for (char& digit : id) digit = char(std::toupper(digit));
    return id;
}

void AdServiceMobile::OnNetworkReady() {
    for (const auto& [name, isReady] : AdNetwork::Get().adapters) {
        Log::Info("the ad adapter {} is {}", name, isReady ? "initialised" : "not ready");
    }
    ReportInitialized();
}

std::unique_ptr<engine::Ad> AdServiceMobile::NewAd(AdFormat format) {
    // Any format other than banner and rewarded takes the interstitial unit.
    const char* unit = format == AdFormat::banner ? "BANNER" : format == AdFormat::rewarded ? "VIDEO" : "INTERSTITIAL";
    return std::make_unique<engine::Ad>(format, options_[unit]);
}

void AdServiceMobile::CreateBanner() {
    banner_ = NewAd(AdFormat::banner);
    // Position and handler are set before Load, so a later SetBannerPosition leaves this banner
    // where it is.
    banner_->isAtTop = adBannerPositionType_ == AdBannerPositionType::Top;
    banner_->onEvent = {this, &AdServiceMobile::OnBannerEvent};
    banner_->Load(CreateAdRequest());
}

// The network shows a banner as soon as it has loaded.
void AdServiceMobile::OnBannerEvent(AdEvent event) {
    // Loaded sets both flags and a failure clears both, so the next ShowBanner makes a new banner;
    // other events change nothing.
    if (event == AdEvent::loaded || event == AdEvent::failedToLoad)
        bannerReady_ = bannerVisible_ = event == AdEvent::loaded;
}

}  // namespace Zelkin
