// What the tests of the track share.
#pragma once

#include "engine/physics/Collider.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "support/run/StageRun.h"
#include "track/build/TrackManager.h"

using Event = PlimboEventType;

/// Along the first straight of a `SmallMap`, so many blocks from the start.
inline Vec3 Ahead(float blocks) {
    return {0, 0, -blocks};
}

MATCHER_P(IsAt, place, "") {
    *result_listener << arg.x << ", " << arg.y << ", " << arg.z;
    return glm::distance(arg, place) < 0.02f;
}

inline SmallMap& Plate(SmallMap& map, const std::string& targets) {
    return map.Sign("P_Sign_20_StartTrigger_S", "SS,once,0," + targets);
}

/// Has the car stand on a stop sign there, so that a test may watch the track for as long as it likes.
inline void StopAt(StageRun& run, Vec3 place) {
    run.TapAt(place);
    ASSERT_TRUE(Game.carPaused);
}
