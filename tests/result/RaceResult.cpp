/*
 * Pauses a plain run and lets the shortcut end a race over it.
 */
#include "result/RaceResult.h"

#include "play/Game.h"

RaceResult::RaceResult(const RaceEnding& race) : Ceremony(SmallMap().Road(9).Finish(), {.stage = 4}) {
    Game.SetPaused(true);
    panel = Shortcut::EndRace(race);
}
