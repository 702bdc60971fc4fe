// The run's clock, with a bar that runs out when the stage's mission sets a time limit. Any of its parts may be none.
#pragma once

#include "Common.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "model/CheckedPtr.h"

class MissionTracker;

class WidLapTime : public Component {
public:
    /// Without a mission the bar is hidden.
    void Init(int lapMax, const CheckedPtr<MissionTracker>& mission);
    void UpdateLapCount(int lap) { this->lap = lap; }
    void UpdateTime(float elapsed);

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("barTime", &WidLapTime::barTime);
        d.Field("lblElapsedTime", &WidLapTime::lblElapsedTime);
        d.Field("widFail", &WidLapTime::widFail);
    }

    Ref<engine::ProgressBar> barTime;
    Ref<engine::Label> lblElapsedTime;
    Ref<Object> widFail;

    int lap = 1;
    int durarion = 0;     // seconds of the limit; 0 for none
    bool failed = false;  // the limit has passed

private:
    float elapsed_ = 0;
};
