// A save to the cloud or a load from it, as the player sees it: signing in, waiting, choosing between two games, and a
// notice of how it ended. It runs to its end without the panel that began it. Offline, nothing happens.
#pragma once

#include "Common.h"

namespace CloudErrand {

// `onSignInAnswered` runs only where the player was not signed in.
void Save(Action onSignInAnswered);
void Load(Action onSignInAnswered);

}  // namespace CloudErrand
