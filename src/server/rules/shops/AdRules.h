// What watching a rewarded ad to its end is worth, by the scene in which it was offered.
#pragma once

#include "server/rules/ServerRequest.h"

namespace AdRules {

/// `pcode` is the kind of key, or the crazy chapter, where the scene needs one. An unknown scene gives nothing, and
/// succeeds.
Reply ReportWatchAd(ServerRequest& request, TYPE_AD_SCENE scene, int pcode);

}  // namespace AdRules
