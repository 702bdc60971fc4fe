/*
 * Keeps the seconds it was given and the real time of that moment, and works out the rest from
 * both whenever asked, so the ticks add up no error.
 */
#include "ui/widgets/RemainTimer.h"

#include "core/time/TimeUtil.h"

void RemainTimer::Set(int remain) {
    remain_ = remain;
    updated_ = engine::Time::Now(engine::Clock::real);
    visible_ = remain < limit;
    lbTime->object().SetActive(visible_);
    StartUpdateTime();
}

int RemainTimer::remainTime() const {
    // 90 seconds, read 30.4 later, leave 59.6, shown as 60.
    return std::max(0, engine::RoundToInt(remain_ - (engine::Time::Now(engine::Clock::real) - updated_)));
}

void RemainTimer::Stop() {
    remain_ = 0;
    StopUpdateTime();
}

void RemainTimer::StopUpdateTime() {
    updateTime_.Stop();
    startUpdateTime_ = false;
}

void RemainTimer::OnEnabled() {
    if (startUpdateTime_) StartUpdateTime();
}

void RemainTimer::StartUpdateTime() {
    updateTime_.Stop();
    startUpdateTime_ = true;
    if (isRunning()) updateTime_ = StartRoutine(UpdateTime());
}

Routine RemainTimer::UpdateTime() {
    for (bool isFirst = true;; isFirst = false) {
        if (visible_) lbTime->SetText(Zelkin::TimeUtil::ConvertTime_HHMMSS(remainTime()));
        // The first pass never ends the count, so even Set(0) reports only after a wait.
        if (!isFirst && remainTime() < 1) break;
        co_await engine::Seconds(0.2);
    }
    startUpdateTime_ = false;
    onEnd_();
}
