#include "services/ads/AdServiceImpl.h"

#include "enginekit/device/DeviceUtil.h"
#include "storage/EncryptedPrefs.h"

namespace Zelkin {

bool AdServiceImpl::available() const {
    return isInited() && DeviceUtil::CanUseInternet();
}

bool AdServiceImpl::GetGDPRConsent() const {
    return EncryptedPrefs::GetInt(PF_KEY_GDPR_CONSENT) == 1;
}

void AdServiceImpl::SetGDPRConsent(bool confirm) {
    EncryptedPrefs::SetInt(PF_KEY_GDPR_CONSENT, confirm ? 1 : 0);
}

void AdServiceImpl::FetchAll() {
    FetchInterstitial();
    FetchRewardVideo();
}

void AdServiceImpl::ReportInitialized() {
    onInitialized_.Dispatch(true);
    onInitialized_.RemoveAll();
}

void AdServiceImpl::ReportOpenedAd(float elapsed) {
    // A listener's error must not cost the ad its result: the game would stay muted and blocked.
    engine::Guarded([&] { onOpenedAd_.Dispatch(elapsed); });
    onOpenedAd_.RemoveAll();
}

}  // namespace Zelkin
