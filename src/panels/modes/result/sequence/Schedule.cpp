#include "panels/modes/result/sequence/Schedule.h"

#include <memory>

void ScheduleControl::AddSchedule(const std::vector<Schedule>& steps) {
    scheduleList_.insert(scheduleList_.end(), steps.begin(), steps.end());
}

void ScheduleControl::Play(Action onEnd) {
    playTask_ = engine::Routines::Start(Walk(this, 0, false, std::move(onEnd)));
}

void ScheduleControl::Skip(Action onEnd) {
    StopPlaying();
    if (curScheduleIndex_ < 0) return onEnd();
    engine::Routines::Start(Walk(this, curScheduleIndex_, true, std::move(onEnd)));
}

Routine ScheduleControl::Walk(Ref<ScheduleControl> self, int from, bool isSkip, Action onEnd) {
    const int count = static_cast<int>(self->scheduleList_.size());
    for (int index = from; index < count; ++index) {
        if (!isSkip) self->curScheduleIndex_ = index;
        const auto hasEnded = std::make_shared<bool>();
        const Action end = [hasEnded] { *hasEnded = true; };
        const Schedule step = self->scheduleList_[index];

        // A step that fails counts as ended: the way out of the panel lies behind it.
        if (!engine::Guarded(isSkip ? step.skip : step.play, end)) end();
        if (index > from) co_await engine::NextFrame();
        while (self && !*hasEnded) co_await engine::NextFrame();
        if (!self) co_return;
    }
    if (!isSkip) self->curScheduleIndex_ = -1;
    onEnd();
}
