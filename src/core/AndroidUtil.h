// The game's name for the library's questions about the host: its activity, context, package manager and package name.
#pragma once

#include "enginekit/device/DeviceUtil.h"

namespace AndroidUtil = Zelkin::DeviceUtil;
