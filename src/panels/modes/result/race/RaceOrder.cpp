/*
 * Puts the player among the stage's ghosts at the place that the game's result gives him.
 */
#include "panels/modes/result/race/RaceOrder.h"

#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"

#include <algorithm>

std::vector<CheckedPtr<DUserGhost>> RaceOrder::Ghosts() {
    if (!G.LOBBY_RAC->stage) return {};
    return G.LOBBY_RAC->stage->ghostUsers;
}

int RaceOrder::MyPlace() {
    return std::clamp(Game.result->rank, 1, static_cast<int>(Ghosts().size()) + 1);
}

std::vector<CheckedPtr<DUserGhost>> RaceOrder::Racers(bool isClear) {
    // A copy, so that setting the time leaves G.ME as it is.
    const auto me = MakeChecked<DUserGhost>();
    G.ME->CopyTo(*me);
    me->time = isClear ? Game.result->time : 0;

    std::vector<CheckedPtr<DUserGhost>> racers = Ghosts();
    // With four ghosts, place 1 inserts before them all and place 5 at the end; the clamp in
    // MyPlace rules out positions beyond that.
    racers.insert(racers.begin() + MyPlace() - 1, me);
    return racers;
}
