/*
 * Brings up the result panel of a race by asking the server to start it and then reporting a
 * made-up result. `EndRace` does both for the steps already won and for the race itself, and hands
 * the last reply to the panel.
 */
#include "driver/shortcut/RaceEnding.h"

#include "driver/shortcut/Ask.h"
#include "driver/shortcut/RaceStart.h"
#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "server/requests/RequestRaceClear.h"
#include "ui/PopupControl.h"

namespace Shortcut {
namespace {

// As many rivals as that, in cars of their own.
void Start(int rivals, bool isLeague) {
    std::vector<Recording> ghosts;
    for (int rival = 1; rival <= rivals; ++rival) {
        // Rival 1 takes 42.37 seconds, rival 4 takes 46.48: the steps leave room for `TimeFor`
        // between two ghosts.
        ghosts.push_back({fmt::format("i|{0}|{0}@", 8 * rival), 41.0f + 1.37f * rival});
    }
    G.LOBBY_RAC->UpdateByJson(AskForRace(ghosts, isLeague)["rac"].AsDict());
    G.ME->rankPointBeforeRace = G.ME->racScore;
}

/// Just behind the ghost that was faster, or ahead of them all.
float TimeFor(int place) {
    const auto& ghosts = G.LOBBY_RAC->stage->ghostUsers;
    // Counts on ghosts in order of time. Place 3 is 0.41 behind the second: 43.74 gives 44.15,
    // ahead of the third at 45.11. With 4 ghosts, a place beyond 5 makes `at` throw.
    return place == 1 ? ghosts.at(0)->time - 1.23f : ghosts.at(place - 2)->time + 0.41f;
}

Dict Report(bool isLeague, int place, bool hasFinished) {
    // The request gets just its callbacks, so the result has to be in `Game` before it.
    Game.result = MakeChecked<DGameResult>();
    Game.result->Init({}, TimeFor(place), 17, hasFinished ? 2 : 0);
    Game.result->rank = place;

    const Dict reply = Ask(isLeague ? RequestRace5Clear::Request : RequestRace2Clear::Request);
    PopupControl::ToggleMiniLoadingPopup(false);
    return reply;
}

TYPE_POPUP PanelFor(bool isLeague, int place) {
    using enum TYPE_POPUP;
    constexpr int LastOnPodium = 3;
    if (isLeague) return place <= LastOnPodium ? gameClearRace5 : gameFailRace5;
    return place == 1 ? gameClearRace2 : gameFailRace2;
}

}  // namespace

Ref<PanelGameResultRace> EndRace(const RaceEnding& race) {
    const bool isLeague = race.tournamentStep == 0;
    // Step 3 wins two races first; steps 0 and 1 win none.
    for (int step = 1; step < race.tournamentStep; ++step) {
        Start(race.rivals, isLeague);
        Report(isLeague, 1, true);
    }
    Start(race.rivals, isLeague);
    Dict reply = Report(isLeague, race.place, race.hasFinished);
    // Before `Init`, so that the panel gets what the callback has changed.
    if (race.onReply) race.onReply(reply);

    const auto panel = PopupControl::OpenPopup<PanelGameResultRace>(PanelFor(isLeague, race.place));
    if (!panel) throw std::runtime_error("the result of a race has no panel");
    panel->Init(reply, race.hasFinished);
    return panel;
}

}  // namespace Shortcut
