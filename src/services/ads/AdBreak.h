// What the game does around every full-screen ad.
#pragma once

#include "Common.h"

namespace AdBreak {

inline constexpr int LoadTimeout = 5;  // seconds

/// Silences the game. `onOpened` gets the whole seconds that the next ad to open took to load.
void Begin(Delegate<void(int elapsed)> onOpened);
void End();

}  // namespace AdBreak
