// The game's door to vibration. So far only its switch.
#pragma once

namespace VibrationControl {

inline bool enabled = true;

}  // namespace VibrationControl
