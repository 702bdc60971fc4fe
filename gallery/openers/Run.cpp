/*
 * Ends the run with a lap event.
 */
#include "Opener.h"
#include "model/G.h"
#include "model/events/EventCreator.h"

namespace RunOpeners {

using Words = const std::string&;

const Opener finish("finish", [](Words how) {
    // Any word but "perfectly" sends a battery damage event first, so the run no longer counts as
    // flawless.
    if (how != "perfectly") G.DispatchEvent(EventCreator::BatteryDamageEvent(0, false));
    G.DispatchEvent(EventCreator::LapEndEvent(Vec3(0)));
});

}  // namespace RunOpeners
