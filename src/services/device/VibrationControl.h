// The library's door to vibration.
#pragma once

#include "engine/base/Enum.h"

namespace Zelkin {

NAMED_ENUM(VibrationStyle, DEFAULT, VIBRATE, LIGHT, MEDIUM, HEAVY, SELECTION, SUCCESS, WARNING, FAILURE);

namespace VibrationControl {

inline bool enabled = true;  // follows the player's switch

void Vibrate(VibrationStyle style);
void Cancel();

}  // namespace VibrationControl
}  // namespace Zelkin
