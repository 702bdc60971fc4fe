// Delayed calls that outlast the scene.
#pragma once

#include "enginekit/tasks/Task.h"

namespace Zelkin::TaskUtil {

/// After `delay` seconds of engine time, or of real time, unless the task is stopped or the action's owner has gone.
inline Task DelayCall(float delay, Action action, bool realtime = false) {
    using engine::Clock;
    return Task(engine::WaitThen(engine::Seconds(delay, realtime ? Clock::real : Clock::engine), std::move(action)));
}

}  // namespace Zelkin::TaskUtil
