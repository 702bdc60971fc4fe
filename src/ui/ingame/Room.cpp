#include "Rooms.h"
#include "ui/ingame/LoadingTutorial.h"
#include "ui/ingame/PanelGameTutorial.h"

void Rooms::Hud() {
    engine::RegisterComponents<LoadingTutorial, PanelGameTutorial>();
}
