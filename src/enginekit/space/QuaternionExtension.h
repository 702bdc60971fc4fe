// The library's name for the game's rotation helpers.
#pragma once

#include "core/space/QuaternionExtensions.h"

namespace Zelkin {
namespace QuaternionExtension = ::QuaternionExtensions;
}
