/*
 * Every update goes through the shared delay count first, and the derived timers add their own
 * count once that has passed. Their resets must call the base one, or the delay would not start
 * over.
 */
#include "enginekit/tasks/Timers.h"

#include <algorithm>

namespace Zelkin {

void TimerBase::Reset() {
    delayTimer_ = 0;
    isOver_ = isPause_ = false;
}

float TimerBase::remain() const {
    return isOver_ ? 0 : std::max(0.f, delay_ - delayTimer_);
}

bool TimerBase::PassDelay(float deltaTime) {
    if (isOver_ || isPause_) return false;
    delayTimer_ += deltaTime;
    return delay_ < delayTimer_;
}

bool OnceTimer::Update(float deltaTime) {
    if (!PassDelay(deltaTime)) return false;
    Kill();
    return true;
}

void RepeatTimer::Reset() {
    TimerBase::Reset();
    repeatTimer_ = 0;
}

bool RepeatTimer::Update(float deltaTime) {
    if (!PassDelay(deltaTime)) return false;
    // The update that passes the delay already counts here. With delay 1, repeat 0.5 and steps of
    // 0.5, the timer first fires at 2.
    repeatTimer_ += deltaTime;
    if (repeatTimer_ <= repeat_) return false;
    repeatTimer_ = 0;
    return true;
}

void DurationTimer::Reset() {
    TimerBase::Reset();
    durationTimer_ = 0;
}

bool DurationTimer::Update(float deltaTime) {
    if (!PassDelay(deltaTime)) return false;
    durationTimer_ += deltaTime;
    if (duration_ < durationTimer_) Kill();
    // The update that exceeds the duration ends the timer and no longer fires.
    return !isOver();
}

}  // namespace Zelkin
