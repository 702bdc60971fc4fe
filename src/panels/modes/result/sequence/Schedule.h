// The steps of a result's ceremony, and the list that plays them in turn or brings the rest of them to their end.
#pragma once

#include "Common.h"
#include "engine/time/Routines.h"

#include <vector>

/// One step. Both of its acts call `onEnd` once; `skip` may come before, during or after `play`.
struct Schedule {
    using Act = Delegate<void(Action onEnd)>;

    void Play(Action onEnd) const { play(std::move(onEnd)); }
    void Skip(Action onEnd) const { skip(std::move(onEnd)); }

    Act play, skip;
};

/// Played once. It looks once a frame whether the step has ended, and the first time at once. It goes on while its
/// panel is hidden, and ends with its owner.
class ScheduleControl : public engine::Tracked {
public:
    void AddSchedule(Schedule step) { scheduleList_.push_back(std::move(step)); }
    void AddSchedule(const std::vector<Schedule>& steps);

    void Play(Action onEnd);
    /// Skips the step that plays and all after it; the play's `onEnd` never comes. At once when none is left.
    void Skip(Action onEnd);
    /// No step is told.
    void StopPlaying() { playTask_.Stop(); }

    /// -1 once the play has ended.
    int curScheduleIndex() const { return curScheduleIndex_; }

private:
    static Routine Walk(Ref<ScheduleControl> self, int from, bool isSkip, Action onEnd);

    std::vector<Schedule> scheduleList_;
    int curScheduleIndex_ = 0;
    engine::RoutineHandle playTask_;
};
