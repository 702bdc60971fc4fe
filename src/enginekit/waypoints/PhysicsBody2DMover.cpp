#include "enginekit/waypoints/PhysicsBody2DMover.h"

namespace Zelkin::Waypoints {

void PhysicsBody2DMover::OnCreated() {
    rb = object().Get<engine::Body2D>();
    rb->beforeStep.Add({this, &PhysicsBody2DMover::OnPhysicsStep});
    WaypointsMover::OnCreated();
}

void PhysicsBody2DMover::StartRunning() {
    WaypointsMover::StartRunning();
    if (!IsPaused()) rb->WakeUp();
}

void PhysicsBody2DMover::StopRunning() {
    WaypointsMover::StopRunning();
    rb->Sleep();
}

void PhysicsBody2DMover::SetRotationAngle(float angle) {
    float turn = angle - object().localEuler().z;
    if (turn <= -180) turn += 360;
    rb->angularVelocity = std::abs(turn) < 0.1f ? 0 : turn * rotationSpeed;
}

void PhysicsBody2DMover::UpdatePoint(Vec3 point) {
    rb->velocity = Vec2(point - object().position()) / engine::Body2D::Step;
    hasSteered_ = true;
}

// The speeds are meant for one step only: a mover that waits, or is switched off, must not drift or spin on.
void PhysicsBody2DMover::OnPhysicsStep() {
    if (std::exchange(hasSteered_, false)) {
        rb->velocity = Vec2(0);
        if (!enabled()) rb->angularVelocity = 0;
    }
    if (enabled()) Move();
}

}  // namespace Zelkin::Waypoints
