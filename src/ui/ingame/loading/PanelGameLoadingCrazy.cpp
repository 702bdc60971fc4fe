#include "ui/ingame/loading/PanelGameLoadingCrazy.h"

#include "model/G.h"
#include "model/records/DCrazyLobby.h"

void PanelGameLoadingCrazy::InitPanel() {
    BasePanel::InitPanel();
    state->Init(G.LOBBY_CRA->stageToClear);
    ctlMission->Init();
}
