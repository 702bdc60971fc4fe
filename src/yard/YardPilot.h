// Drives the car on its object for as long as it is switched on, with the two buttons that a person has. It knows
// nothing of the course: it feels its way with rays.
#pragma once

#include "yard/YardCar.h"

class YardPilot : public Component {
public:
    void OnCreated() override { car_ = object().Get<YardCar>(); }
    void OnFrame() override;

private:
    bool ShouldJump() const;
    bool IsClearFor(int blocks) const;
    bool HasRoadAt(float distance) const;
    bool HasWallWithin(float distance) const;

    Ref<YardCar> car_;
};
