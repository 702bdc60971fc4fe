/*
 * Passes vibrations on to the engine's haptics, unless the player has switched them off.
 */
#include "services/device/VibrationControl.h"

#include "engine/platform/Device.h"
#include "engine/platform/services/Phone.h"

namespace Zelkin::VibrationControl {

void Vibrate(VibrationStyle style) {
    if (!enabled) return;
    // The engine numbers its styles alike.
    const bool isKnown = style >= VibrationStyle::DEFAULT && style <= VibrationStyle::FAILURE;
    // A number outside the enum plays as the default style.
    engine::Haptics::Play(isKnown ? engine::Haptics::Style(style) : engine::Haptics::Style::default_);
}

// Does not ask `enabled`, so a vibration already running can be stopped after the switch is off.
void Cancel() {
    if (engine::Device::Get().platform == engine::Platform::android) engine::Haptics::Cancel();
}

}  // namespace Zelkin::VibrationControl
