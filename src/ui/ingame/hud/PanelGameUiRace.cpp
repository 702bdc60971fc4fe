#include "ui/ingame/hud/PanelGameUiRace.h"

#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "ui/ingame/racers/WidPvpRank.h"
#include "ui/widgets/WidgetUtil.h"

void PanelGameUiRace::Init(Ref<GameModeBase> mode, const std::vector<Ref<CarControl>>& cars) {
    Init(mode);
    const bool isLeague = G.LOBBY_RAC->stage->type == TYPE_PVP::vs5;
    WidgetUtil::SetText(lblStage, isLeague ? GSApi::local().GetLeagueTitle() : GSApi::local().GetTournamentTitle());
    pvpRank->Init(cars);
}

void PanelGameUiRace::LazyInit(float energy, float energyLimit) {
    PanelGameUiBase::LazyInit(energy, energyLimit);
    const DRaceStage& race = *G.LOBBY_RAC->stage;
    showRank = race.type != TYPE_PVP::challenge || (!race.ghostUsers.empty() && !race.ghostUsers[0]->ghostData.empty());
}

void PanelGameUiRace::UpdateStatus() {
    PanelGameUiBase::UpdateStatus();
    if (showRank) pvpRank->UpdateRank();
}
