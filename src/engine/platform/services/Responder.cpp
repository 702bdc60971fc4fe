/*
 * Schedules the callback as a routine on the real clock, even for a delay of zero.
 */
#include "engine/platform/services/Responder.h"

#include "engine/time/Routines.h"

namespace engine {

void Responder::Answer(OnOutcome onAnswer) const {
    // The callback is dropped, so whoever asked hears nothing.
    if (delay == Never) return;
    // The outcome is copied here, so setting it later affects only later questions.
    Routines::After(Seconds(delay, Clock::real), {this, [onAnswer, outcome = outcome] { onAnswer(outcome); }});
}

}  // namespace engine
