// The guard before whatever needs the network.
#pragma once

#include "Common.h"

namespace FuncUtil {

/// Runs `handle` at once when the device is online; else asks whether to try again. With `moveToTitle`, a no
/// leads to the title.
void CallIfConnectedInternet(Action handle, bool moveToTitle = false);

}  // namespace FuncUtil
