#include "Rooms.h"
#include "ui/ingame/LoadingTutorial.h"
#include "ui/ingame/PanelGameTutorial.h"
#include "ui/ingame/ending/PanelGameClearShow.h"
#include "ui/ingame/ending/PanelGameExitConfirm.h"
#include "ui/ingame/loading/PanelGameLoadingStage.h"

void Rooms::Hud() {
    engine::RegisterComponents<LoadingTutorial, PanelGameTutorial>();
    engine::RegisterComponents<PanelGameLoadingStage, PanelGameLoadingStage10, PanelGameLoadingTutorial,
                               PanelGameClearShow, PanelGameExitConfirm>();
}
