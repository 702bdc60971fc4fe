// The play's doors to the engine's game clock, which follows the play's time scale and stands still while the play is
// paused or not ready. What is "pause-free" follows only the scale.
#pragma once

#include "Common.h"
#include "engine/base/Enum.h"
#include "engine/object/Component.h"

#include <algorithm>

/// What becomes of an object when its clip, its particles or its fade have ended.
NAMED_ENUM(TYPE_CTS_END_ACTION, none, deactivate, destroy, custom);

struct CTSDeltaTimer {
    static engine::Clock ClockOf(bool pauseFree) { return pauseFree ? engine::Clock::play : engine::Clock::game; }
    /// Seconds of this frame.
    static float deltaTime() { return engine::Time::Delta(engine::Clock::game); }
};

/// For `co_await`. However short, it does not end while the clock stands still.
inline engine::Wait CTSWaitForSeconds(float duration) {
    return engine::Seconds(std::max(duration, 1e-4f), engine::Clock::game);
}

/// A component with a step of its own, which may be pause-free.
class CTSBehaviour : public Component {
public:
    void SetPauseFree(bool flag) { pauseFree_ = flag; }
    float deltaTime() const { return engine::Time::Delta(CTSDeltaTimer::ClockOf(pauseFree_)); }

private:
    bool pauseFree_ = false;
};
