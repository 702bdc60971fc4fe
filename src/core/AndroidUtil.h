// The game's name for the library's questions about the device and the program.
#pragma once

#include "enginekit/device/DeviceUtil.h"

namespace AndroidUtil = Zelkin::DeviceUtil;
