// The library's door to ads. So far none are shown.
#pragma once

#include "StandIn.h"
#include "storage/EncryptedPrefs.h"

namespace Zelkin::AdControl {

inline constexpr char ConsentKey[] = "_GDPR_CONSENT";

inline void SetGDPRConsent(bool consents) {
    StandIn("AdControl.SetGDPRConsent");
    EncryptedPrefs::SetBool(ConsentKey, consents);
}

inline void SetNoAdsPurchased(bool /*purchased*/) {
    StandIn("AdControl.SetNoAdsPurchased");
}

inline void HideBanner(bool /*forceDestroy*/) {
    StandIn("AdControl.HideBanner");
}

}  // namespace Zelkin::AdControl
