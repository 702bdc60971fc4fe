#include "yard/YardPilot.h"

#include "engine/physics/Physics.h"

using namespace engine;

void YardPilot::OnFrame() {
    if (!car_->isDriving() || Time::IsPlayHeld()) return;
    if (ShouldJump()) {
        car_->Jump();
    } else if (car_->charge() == 1 && car_->isGrounded() && IsClearFor(11)) {
        car_->Boost();
    }
}

bool YardPilot::ShouldJump() const {
    const float speed = car_->speed();
    if (car_->isGrounded()) return !HasRoadAt(speed * 0.07f) || HasWallWithin(speed * 0.27f);
    const bool isAboutToLand = car_->upSpeed() < 0 && object().position().y < car_->roadHeight() + 0.4f;
    return isAboutToLand && !HasRoadAt(speed * 0.12f);
}

bool YardPilot::IsClearFor(int blocks) const {
    for (int block = blocks; block > 0; --block) {
        if (!HasRoadAt(block)) return false;
    }
    return !HasWallWithin(blocks);
}

bool YardPilot::HasRoadAt(float distance) const {
    return Physics::Raycast({car_->Ahead(distance) + Up * 2.f, -Up}, 4, Layers::Mask("RoadAndCollider")).has_value();
}

bool YardPilot::HasWallWithin(float distance) const {
    const std::optional<RayHit> hit = Physics::Raycast({car_->Ahead(0) + Up * 0.25f, car_->course()}, distance);
    return hit && hit->normal.y < 0.5f;
}
