// The game's door to vibration. So far only its switch.
#pragma once

namespace VibrationControl {

inline bool enabled = true;

inline void Reset() {
    enabled = true;
}

}  // namespace VibrationControl
