#include "Rooms.h"
#include "engine/base/Session.h"
#include "services/VibrationControl.h"

void Rooms::Services() {
    engine::RestoreAtSessionEnd(VibrationControl::enabled);
}
