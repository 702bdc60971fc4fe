/*
 * Keeps the session's routines in a list and steps those whose waits are over, in one pass for
 * ordinary waits and another at the end of the frame. Each step runs a routine to its next wait,
 * from which BeginWait works out the earliest frame and any deadline. Stopping merely marks an
 * entry as ended; the next pass removes it from the list.
 */
#include "engine/time/Routines.h"

#include "engine/base/Session.h"
#include "engine/time/RoutineCount.h"

#include <cmath>

namespace engine {

struct internal::ScheduledRoutine {
    Routine routine;
    std::int64_t firstFrame = 0;  // the earliest frame in which the present wait can end
    double deadline = 0;          // on the clock of the present wait
    bool running = true;
    bool insideStep = false;

    // A coroutine cannot be destroyed while it runs. During a step this just sets the mark, and
    // Step calls it again afterwards to free the routine.
    void End() {
        running = false;
        if (!insideStep) routine = Routine();
    }
};

namespace {

using internal::ScheduledRoutine;

// Sixty steps of 1/60 and the float 0.1 both miss their round value by a hair, which must not cost a frame.
constexpr double Tolerance = 1e-6;

struct Scheduler {
    std::vector<std::shared_ptr<ScheduledRoutine>> routines;
    std::int64_t lastEndedFrame = 0;
};

void BeginWait(ScheduledRoutine& scheduled) {
    const Wait& wait = scheduled.routine.current();
    scheduled.firstFrame = Time::Frame() + 1;
    // Three frames begun in frame 10 give 11 + 2 = 13. Zero and negative counts act like 1.
    if (wait.kind == Wait::Kind::frames) scheduled.firstFrame += std::max(std::llround(wait.amount) - 1, 0LL);
    if (wait.kind == Wait::Kind::seconds) scheduled.deadline = Time::Now(wait.clock) + wait.amount - Tolerance;
    // In frame 10 this gives 10 before the end-of-frame pass begins and 11 from then on.
    if (wait.kind == Wait::Kind::endOfFrame) scheduled.firstFrame = PerSession<Scheduler>().lastEndedFrame + 1;
}

bool IsWaitOver(const ScheduledRoutine& scheduled) {
    const Wait& wait = scheduled.routine.current();
    if (wait.kind == Wait::Kind::seconds) return !(Time::Now(wait.clock) < scheduled.deadline);  // NaN too
    return wait.kind != Wait::Kind::condition || wait.condition();
}

// Conditions are game code as much as steps are: either may throw, or stop the routine that is being asked.
void Step(ScheduledRoutine& scheduled, bool isFirst) {
    bool goesOn = false;
    scheduled.insideStep = true;
    Guarded([&] {
        // Running is asked after the condition, which may have stopped this very routine.
        if (isFirst || (IsWaitOver(scheduled) && scheduled.running)) {
            if (!scheduled.routine.Advance()) return;
            BeginWait(scheduled);
        }
        goesOn = true;
    });
    scheduled.insideStep = false;
    // An error or a finished routine leaves goesOn false; a stop during the step shows in running.
    if (!goesOn || !scheduled.running) scheduled.End();
}

void Resume(bool atEndOfFrame) {
    auto& routines = PerSession<Scheduler>().routines;
    // An index survives the list growing, and the entries themselves stay put behind their
    // pointers.
    for (size_t i = 0; i < routines.size(); ++i) {  // steps may start more
        ScheduledRoutine& scheduled = *routines[i];
        // An ended routine has no current wait, and asking for it would throw, so this test comes
        // first.
        if (!scheduled.running || Time::Frame() < scheduled.firstFrame) continue;
        if ((scheduled.routine.current().kind == Wait::Kind::endOfFrame) == atEndOfFrame) Step(scheduled, false);
    }
    std::erase_if(routines, [](const auto& scheduled) { return !scheduled->running; });
}

}  // namespace

Routine WaitThen(Wait wait, Action action) {
    co_await wait;
    action();
}

bool RoutineHandle::isRunning() const {
    auto scheduled = routine_.lock();
    return scheduled && scheduled->running;
}

void RoutineHandle::Stop() const {
    if (auto scheduled = routine_.lock()) scheduled->End();
}

RoutineHandle Routines::Start(Routine routine) {
    // The handle list can be dropped at once, since the scheduler's own pointer keeps the routine
    // alive.
    std::vector<RoutineHandle> unowned;
    return StartOwned(std::move(routine), unowned);
}

RoutineHandle Routines::After(Wait wait, Action action) {
    return Start(WaitThen(std::move(wait), std::move(action)));
}

RoutineHandle Routines::StartOwned(Routine routine, std::vector<RoutineHandle>& handles) {
    auto scheduled = std::make_shared<ScheduledRoutine>(ScheduledRoutine{std::move(routine)});
    PerSession<Scheduler>().routines.push_back(scheduled);
    // Clears out ended routines, so that a long-lived owner's list does not keep growing.
    std::erase_if(handles, [](const RoutineHandle& handle) { return !handle.isRunning(); });
    handles.emplace_back(scheduled);
    // Comes last because the step may destroy the owner and with it the handles; nothing touches
    // them afterwards.
    Step(*scheduled, true);
    return RoutineHandle(scheduled);
}

void Routines::ResumeDue() {
    Resume(false);
}

void Routines::ResumeAtEndOfFrame() {
    // Set before the pass, so that a step waiting for the end of the frame again gets the next
    // one.
    PerSession<Scheduler>().lastEndedFrame = Time::Frame();
    Resume(true);
}

int Routines::CountRunning() {
    return std::ranges::count_if(PerSession<Scheduler>().routines, [](const auto& each) { return each->running; });
}

void Routines::StopAll() {
    auto& routines = PerSession<Scheduler>().routines;
    // Destroying a routine runs the destructors of its locals, which may start others; the size is
    // read anew each time to catch these too.
    for (size_t i = 0; i < routines.size(); ++i) routines[i]->End();
}

}  // namespace engine
