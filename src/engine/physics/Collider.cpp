/*
 * Measures box and sphere colliders in the world and tells the grid when they come, go or change.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/ColliderGrid.h"
#include "engine/physics/Triggers.h"

namespace engine {
namespace {

Vec3 Stretch(const glm::mat3& transform) {
    return {glm::length(transform[0]), glm::length(transform[1]), glm::length(transform[2])};
}

}  // namespace

void Collider::OnEnabled() {
    ColliderGrid::Get().Add(*this);
}

void Collider::OnDisabled() {
    // Other colliders hold bare pointers to this one while they touch it, so those go first.
    Triggers::Get().Forget(*this);
    ColliderGrid::Get().Remove(*this);
}

void Collider::OnMoved() noexcept {
    // Outside the grid `entry_` is -1, which must not index its slots.
    if (isRunning()) ColliderGrid::Get().MarkStale(*this);
}

void BoxCollider::Fit(const Bounds& bounds) {
    SetCenter(bounds.center);
    SetSize(bounds.size());
    SetRotation({});
}

Volume BoxCollider::volume() const {
    // The matrix's columns are the box's own axes after scaling: size 2 at scale 3 gives a half
    // extent of 3.
    Vec3 stretch = Stretch(glm::mat3(object().localToWorld()) * glm::mat3_cast(rotation_));
    return {object().ToWorld(center()), glm::mat3_cast(object().rotation() * rotation_),
            glm::abs(size_) * stretch / 2.f};
}

Volume SphereCollider::volume() const {
    Vec3 stretch = Stretch(object().localToWorld());
    return {.center = object().ToWorld(center()),
            .radius = std::abs(radius_) * std::max({stretch.x, stretch.y, stretch.z})};
}

}  // namespace engine
