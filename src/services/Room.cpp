#include "Rooms.h"
#include "engine/base/Session.h"
#include "services/device/VibrationPlayUI.h"

void Rooms::Services() {
    engine::RegisterComponents<Zelkin::VibrationPlayUI>();
    engine::RestoreAtSessionEnd(Zelkin::VibrationControl::enabled);
}
