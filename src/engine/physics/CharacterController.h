// An upright capsule that goes where it is told as far as the colliders let it. It climbs slopes of up to 60° without
// losing horizontal speed, slides along what is steeper, and never falls by itself. Its object may be placed freely.
#pragma once

#include "engine/physics/Collider.h"

namespace engine {

/// What a move ran into.
struct Collisions {
    bool sides = false;
    bool above = false;
    bool below = false;

    bool operator==(const Collisions&) const = default;
};

class CharacterController : public Collider {
public:
    /// Does nothing while the controller is switched off.
    Collisions Move(Vec3 displacement);
    /// The last move ended on the ground, and the object has not been taken off it since.
    bool isGrounded() const;

    float radius() const { return radius_; }
    void SetRadius(float radius) { Change(radius_, radius); }
    /// From tip to tip.
    float height() const { return height_; }
    void SetHeight(float height) { Change(height_, height); }

    Volume volume() const override;

    static void Describe(auto& d) {
        Collider::Describe(d);
        d.Field("radius", &CharacterController::radius_);
        d.Field("height", &CharacterController::height_);
        d.Field("skinWidth", &CharacterController::skinWidth_);
    }

private:
    float radius_ = 0.25f;
    float height_ = 0.5f;
    float skinWidth_ = 0.01f;  // the distance that it keeps from everything

    bool grounded_ = false;
    Vec3 movedTo_;
};

}  // namespace engine
