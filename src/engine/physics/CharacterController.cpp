#include "engine/physics/CharacterController.h"

#include "engine/base/Log.h"
#include "engine/physics/ColliderGrid.h"
#include "engine/physics/Physics.h"

#include <cmath>

namespace engine {
namespace {

constexpr float SteepestGround = 0.5f;  // the y of a normal at 60°
constexpr float SteepestClimb = 1.74f;  // units up for one ahead at that angle
constexpr float Precision = 1e-5f;
constexpr int MostSlides = 6;
constexpr Vec3 Flat{1, 0, 1};

bool IsGround(Vec3 normal) {
    return normal.y >= SteepestGround;
}

bool IsCeiling(Vec3 normal) {
    return IsGround(-normal);
}

/// Lent to one journey after another, so that a move allocates nothing.
struct Obstacles : std::vector<const Volume*> {};

/// One move of a capsule among the volumes within its reach.
class Journey {
public:
    Journey(const CharacterController& controller, float skin, Vec3 displacement)
        : capsule_(controller.volume()), start_(capsule_.center), skin_(skin) {
        Bounds reach = capsule_.bounds();
        float length = glm::length(displacement);
        reach.extents += Vec3(length, length * (1 + SteepestClimb), length) + 2 * skin;

        obstacles_.clear();
        const Object& self = controller.object();
        LayerMask layers = Physics::LayersMetBy(self.layer);
        for (const ColliderGrid::Entry* entry : ColliderGrid::Get().Near(reach)) {
            const Object& other = entry->collider->object();
            if (entry->collider->isTrigger() || !(layers & Layers::Mask(other.layer)) || other.IsWithin(self)) continue;
            obstacles_.push_back(&entry->volume);
        }
    }

    /// Out of whatever it was put into, or has moved into it. Ground lifts it straight up.
    void GetClear() {
        for (const Volume* obstacle : obstacles_) {
            auto [distance, normal] = GapBetween(capsule_, *obstacle);
            float depth = skin_ - distance;
            if (depth > Precision) capsule_.center += IsGround(normal) ? Up * (depth / normal.y) : normal * depth;
        }
    }

    /// Gives the height that slopes have added.
    float GoAhead(Vec3 wish) {
        float startHeight = capsule_.center.y;
        Vec3 rest = wish;
        for (int slide = 0; slide < MostSlides; ++slide) {
            std::optional<Vec3> normal = Advance(rest);
            if (!normal) break;
            rest *= Flat;
            if (IsGround(*normal)) {
                rest.y = -glm::dot(rest, *normal) / normal->y;
                continue;
            }
            collisions.sides = true;
            collisions.above |= IsCeiling(*normal);
            Vec3 wall = Normalized(*normal * Flat);
            rest -= wall * glm::dot(rest, wall);
            if (glm::dot(rest, wish) <= 0) break;  // a corner
        }
        return std::max(capsule_.center.y - startHeight, 0.f);
    }

    /// True when a ceiling or the ground has stopped it, or it is wedged between walls.
    bool GoVertically(float height) {
        Vec3 rest = Up * height;
        for (int slide = 0; slide < MostSlides; ++slide) {
            std::optional<Vec3> normal = Advance(rest);
            if (!normal) return false;
            if (height > 0 ? IsCeiling(*normal) : IsGround(*normal)) return true;
            rest = Up * rest.y - *normal * (normal->y * rest.y);
        }
        return true;
    }

    bool FeelsGround() const {
        return std::ranges::any_of(obstacles_, [&](const Volume* obstacle) {
            Gap gap = GapBetween(capsule_, *obstacle);
            return gap.distance <= 2 * skin_ && IsGround(gap.normal);
        });
    }

    Vec3 covered() const { return capsule_.center - start_; }

    Collisions collisions;

private:
    /// Goes as far as it can and leaves the rest in `way`. Gives the normal of what stopped it.
    std::optional<Vec3> Advance(Vec3& way) {
        float length = glm::length(way);
        if (length < Precision / 100) return std::nullopt;
        Vec3 direction = way / length;

        float free = length;
        std::optional<Vec3> normal;
        for (const Volume* obstacle : obstacles_) {
            std::optional<Gap> hit = Approach(*obstacle, direction, free, skin_);
            // What would only graze the skin is no obstacle: that is the next block's edge at every seam.
            if (!hit || !Approach(*obstacle, direction, hit->distance + capsule_.radius, skin_ * 0.75f)) continue;
            free = hit->distance;
            normal = hit->normal;
        }
        capsule_.center += direction * free;
        way = direction * (length - free);
        return normal;
    }

    /// How far it can go until only `clearance` is left. The gap between convex shapes never closes faster than it
    /// does now, so each step is safe, and the first is exact for a flat face.
    std::optional<Gap> Approach(const Volume& obstacle, Vec3 direction, float limit, float clearance) const {
        Volume moved = capsule_;
        float travelled = 0;
        for (int step = 0;; ++step) {
            auto [distance, normal] = GapBetween(moved, obstacle);
            float closing = -glm::dot(normal, direction);
            if (closing < 1e-4f) return std::nullopt;
            if (distance - clearance < Precision || step == 12) return Gap{travelled, normal};
            travelled += (distance - clearance) / closing;
            if (travelled > limit) return std::nullopt;
            moved.center = capsule_.center + direction * travelled;
        }
    }

    Volume capsule_;
    Vec3 start_;
    float skin_;
    Obstacles& obstacles_ = PerSession<Obstacles>();
};

}  // namespace

Collisions CharacterController::Move(Vec3 displacement) {
    if (!isRunning()) return {};
    if (!std::isfinite(glm::length(displacement))) {  // it would be lost for good
        Log::Error("'{}' was told to move by something that is not a number", object().path());
        return {};
    }

    Journey journey(*this, skinWidth_, displacement);
    Collisions& collisions = journey.collisions;
    journey.GetClear();
    if (displacement.y > 0) collisions.above = journey.GoVertically(displacement.y);
    // A climb that ends over a crest would hang in the air, so what it added is offered back.
    float climbed = journey.GoAhead(displacement * Flat);
    collisions.below =
        journey.GoVertically(std::min(displacement.y, 0.f) - climbed) || (displacement.y <= 0 && journey.FeelsGround());

    object().SetPosition(object().position() + journey.covered());
    movedTo_ = object().position();
    grounded_ = collisions.below;
    return collisions;
}

bool CharacterController::isGrounded() const {
    return grounded_ && (object().position() == movedTo_ || Journey(*this, skinWidth_, Vec3(0)).FeelsGround());
}

Volume CharacterController::volume() const {
    Vec3 scale = glm::abs(object().scale());
    float radius = radius_ * std::max(scale.x, scale.z);
    return {.center = object().ToWorld(center()),
            .extents = Up * std::max(height_ * scale.y / 2 - radius, 0.f),
            .radius = radius};
}

}  // namespace engine
