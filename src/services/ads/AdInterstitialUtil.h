// Decides whether an ad comes between two runs, and shows it. The caller goes on in `onComplete`, whatever happened.
#pragma once

#include "Common.h"

#include <string>

namespace AdInterstitialUtil {

NAMED_ENUM(AdInterstitialLocation, pause, clear, fail);

/// From stage 3 on, at every second clear or third fail; from stage 2 on, whenever a run is given up. Never for a
/// player who has bought "no ads".
void Show(AdInterstitialLocation location, Action onComplete);
/// What cannot show is not counted either.
void ShowIf(bool canShow, AdInterstitialLocation location, Action onComplete);
/// Without any rule.
void Show(const std::string& location, Action onComplete);

}  // namespace AdInterstitialUtil
