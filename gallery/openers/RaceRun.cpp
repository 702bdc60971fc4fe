#include "Opener.h"
#include "driver/shortcut/RaceStart.h"
#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "play/Game.h"

namespace RaceRunOpeners {

/// Ghosts in as many cars, which wait at the start.
std::vector<Recording> Standing(int count) {
    std::vector<Recording> ghosts;
    for (int i = 1; i <= count; ++i) {
        const int unit = 7 * i;
        ghosts.push_back(
            {fmt::format("0|{}|{}|x|0@1|9.8|0.91|6|2.3|1.5|1,1,1,1,1|3|5|0.25,0,0|1.78|2|1,1,1,1||0@", unit, unit),
             40.f + static_cast<float>(i)});
    }
    return ghosts;
}

/// No race track has its map yet.
void BorrowMap() {
    Game.map = MakeChecked<DMap>(Dict{{"id", 1}, {"file", 1}});
}

/// Of the league, or of the tournament ("duel"); "alone" against a rival who has yet to drive.
const Opener race("race", [](const std::string& kind) {
    Shortcut::StartRace(Standing(kind.empty() ? 4 : 1), kind.empty());
    BorrowMap();
    if (kind != "alone") return;
    DRaceStage& stage = *G.LOBBY_RAC->stage;
    stage.type = TYPE_PVP::challenge;
    stage.ghostUsers.front()->ghostData.clear();
});

const Opener replay("raceReplay", [](const std::string&) {
    Shortcut::StartRace(Standing(4));
    BorrowMap();
    Game.gameMode = TYPE_GAME_MODE::raceReplay;
});

}  // namespace RaceRunOpeners
