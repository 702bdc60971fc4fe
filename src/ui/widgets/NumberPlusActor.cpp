#include "ui/widgets/NumberPlusActor.h"

#include "core/text/Format.h"

#include <algorithm>

void NumberPlusActor::Init(float from) {
    to_ = cur_ = from;
    SetNumberDirectly(from);
}

void NumberPlusActor::SetNumberDirectly(float num) {
    lblNumber->SetText(ToText(engine::RoundToInt(num), "N0"));
}

// The count is not the object's own routine, so that it ends for whoever waits, also behind another panel.
void NumberPlusActor::Plus(float plusNum, float duration, std::vector<int> delayNums, Action onEnd) {
    Stop();
    to_ += plusNum;
    if (cur_ == to_) return onEnd();
    updateNumberRoutine_ = engine::Routines::Start(Count(this, duration, std::move(delayNums), std::move(onEnd)));
}

Routine NumberPlusActor::Count(Ref<NumberPlusActor> self, float duration, std::vector<int> pauses, Action onEnd) {
    // The step is fixed once, and a frame without time would fix it at nothing.
    while (duration > 0 && engine::Time::Delta() <= 0) co_await engine::NextFrame();
    if (!self) co_return;
    const float step = (self->to_ - self->cur_) * (duration > 0 ? engine::Time::Delta() / duration : 1);

    while (self && self->cur_ != self->to_) {
        if (self->Step(step, pauses)) co_await engine::Seconds(DELAY);
        co_await engine::NextFrame();
    }
    if (self) onEnd();
}

bool NumberPlusActor::Step(float step, const std::vector<int>& pauses) {
    const auto pause = std::ranges::find_if(pauses, [this](int each) { return each > cur_; });
    float next = cur_ + step;
    if (next == cur_) next = to_;  // the step is lost in so large a number
    const bool isPauseDue = pause != pauses.end() && next >= *pause;
    if (isPauseDue) next = *pause;
    cur_ = cur_ < to_ ? std::min(next, to_) : std::max(next, to_);
    SetNumberDirectly(cur_);
    return isPauseDue;
}
