/*
 * Starts races in special forms through the shortcuts.
 */
#include "Opener.h"
#include "driver/shortcut/RaceStart.h"
#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "play/Game.h"

namespace RaceRunOpeners {

/// Against a rival who has yet to drive.
const Opener alone("raceAlone", [](const std::string&) {
    Shortcut::StartRace({{"0|7|7|x|0@", 40}}, false);
    // Set after StartRace, on the stage that is in the lobby record by then; replay sets its mode
    // after the start too.
    G.LOBBY_RAC->stage->type = TYPE_PVP::challenge;
});

const Opener replay("raceReplay", [](const std::string&) {
    Shortcut::StartRaceOn(30001, std::nullopt, "000");
    Game.gameMode = TYPE_GAME_MODE::raceReplay;
});

}  // namespace RaceRunOpeners
