// How far along the road's path the player's car is. Its child "Shape", with the bar "PbarDistance", shows once the car
// has a path.
#pragma once

#include "Common.h"
#include "engine/ui/ProgressBar.h"

#include <vector>

class RoadPathChecker;
struct EGameEvent;

class WidMoveDistance : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

private:
    /// The way to one point of the path from the one before it, which for the first is the last.
    struct Leg {
        float length = 0;
        float start = 0;  // the length of all before it
    };

    void OnRoadPathInit(const EGameEvent& event);
    void OnBatteryReviveShow(const EGameEvent& event);
    /// The one that the car is on; null without a path.
    const Leg* leg() const;
    void Show(float distance);

    Ref<Object> shape_, car_;
    Ref<engine::ProgressBar> progressBar_;
    Ref<RoadPathChecker> roadPathChecker_;
    std::vector<Leg> legs_;
    float distTotal_ = 0;
};
