#include "Rooms.h"
#include "panels/system/PanelAccountState.h"

void Rooms::SystemPanels() {
    engine::RegisterComponents<PanelAccountState>();
}
