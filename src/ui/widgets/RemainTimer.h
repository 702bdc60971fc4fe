// A countdown on a label, as "mm:ss" or "hh:mm:ss". It follows real time, so it stays true through pauses.
#pragma once

#include "Common.h"
#include "engine/ui/Label.h"

class RemainTimer : public Component {
public:
    void Init(Action onEnd) { onEnd_ = std::move(onEnd); }
    /// Seconds from now.
    void Set(int remain);
    int remainTime() const;
    /// Also forgets the time that is left.
    void Stop();
    void StopUpdateTime();

    void OnCreated() override { lbTime->object().SetActive(visible_); }
    void OnEnabled() override;

    static void Describe(auto& d) {
        d.Field("lbTime", &RemainTimer::lbTime);
        d.Field("limit", &RemainTimer::limit);
    }

    Ref<engine::Label> lbTime;      // on an object of its own, which is hidden while there is nothing to show
    int limit = 31 * 24 * 60 * 60;  // seconds; from here on it is not shown

private:
    void StartUpdateTime();
    Routine UpdateTime();

    Action onEnd_;
    int remain_ = 0;      // seconds, at
    double updated_ = 0;  // this real time
    bool visible_ = false;
    bool startUpdateTime_ = false;
    engine::RoutineHandle updateTime_;
};
