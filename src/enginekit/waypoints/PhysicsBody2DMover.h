// A `WaypointsMover` that leaves the moving to the `Body2D` on its object, and only sets its speeds.
#pragma once

#include "engine/physics/Body2D.h"
#include "enginekit/waypoints/WaypointsMover.h"

namespace Zelkin::Waypoints {

class PhysicsBody2DMover : public WaypointsMover {
public:
    void OnCreated() override;
    void OnFrame() override {}

    static void Describe(auto& d) {
        WaypointsMover::Describe(d);
        d.Field("rotationSpeed", &PhysicsBody2DMover::rotationSpeed);
    }

    float rotationSpeed = 10;  // degrees a second, for each degree still to turn
    Ref<engine::Body2D> rb;

protected:
    void StartRunning() override;
    void StopRunning() override;
    void OnPause() override { rb->Sleep(); }
    void OnResume() override { rb->WakeUp(); }
    void SetRotationAngle(float angle) override;
    void UpdatePoint(Vec3 point) override;

private:
    void OnPhysicsStep();

    bool hasSteered_ = false;  // since the last step
};

}  // namespace Zelkin::Waypoints
