// The scheduler that resumes routines when their waits are over, in the order in which they were started.
#pragma once

#include "engine/base/Delegate.h"
#include "engine/time/Routine.h"

#include <memory>
#include <vector>

namespace engine {

namespace internal {
struct ScheduledRoutine;
}

Routine WaitThen(Wait wait, Action action);

/// Dropping a handle leaves its routine running.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::weak_ptr<internal::ScheduledRoutine> routine) : routine_(std::move(routine)) {}

    bool isRunning() const;
    /// Harmless at any time. A routine that stops itself runs on to its next wait and is never resumed.
    void Stop() const;

private:
    std::weak_ptr<internal::ScheduledRoutine> routine_;
};

namespace Routines {

/// Starts a free routine: it ends by itself, by its handle or with the session. Its first step runs inside this call.
RoutineHandle Start(Routine routine);

/// A free routine that waits, then acts, unless the action's owner has gone.
RoutineHandle After(Wait wait, Action action);

/// Like `Start`, but the handle is in `handles` before the first step runs, so that the step can stop its owner.
RoutineHandle StartOwned(Routine routine, std::vector<RoutineHandle>& handles);

// The loop's calls.
void ResumeDue();
void ResumeAtEndOfFrame();
void StopAll();

}  // namespace Routines
}  // namespace engine
