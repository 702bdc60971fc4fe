#include "Opener.h"
#include "driver/shortcut/RaceStart.h"
#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "play/Game.h"

namespace RaceRunOpeners {

constexpr int Track = 30001;

/// A league race against whom the server chooses. "replay" only watches them.
const Opener race("race", [](const std::string& kind) {
    Shortcut::StartRaceOn(Track, std::nullopt, "000");
    if (kind == "replay") Game.gameMode = TYPE_GAME_MODE::raceReplay;
});

/// A race of two; "alone" against a rival who has yet to drive.
const Opener duel("duel", [](const std::string& kind) {
    Shortcut::StartRace({{"0|7|7|x|0@", 40}}, false);
    if (kind == "alone") G.LOBBY_RAC->stage->type = TYPE_PVP::challenge;
});

}  // namespace RaceRunOpeners
