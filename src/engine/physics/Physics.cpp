/*
 * Answers what a ray hits first and which layers meet. `Raycast` lets the grid pick candidates by
 * a box around the ray, then casts at each one's stored volume. The layer table is filled from the
 * settings and kept for the session.
 */
#include "engine/physics/Physics.h"

#include "engine/assets/Settings.h"
#include "engine/physics/ColliderGrid.h"

#include <array>

namespace engine {
namespace {

struct LayerRules {
    LayerRules() { ReadSettings("Physics", *this); }

    void ReadFrom(const Node& file, const Reading&) {
        for (const Node& section : file.AsMap()) {
            if (section.key != "passThrough") section.Fail("only 'passThrough' can be set here");
            for (const Node& group : section.AsList()) ReportingMistakes([&] { Add(ReadAs<LayerSet>(group)); });
        }
    }

    void Add(LayerSet group) {
        for (int layer = 0; layer < std::ssize(ignored); ++layer) {
            // Each layer of a group ignores the whole group, itself included: {2, 5} also lets two
            // colliders of layer 2 pass.
            if (group.Has(layer)) ignored[layer] |= group;
        }
    }

    std::array<LayerMask, 32> ignored{};
};

}  // namespace

std::optional<RayHit> Physics::Raycast(const Ray& ray, float length, LayerMask layers) {
    constexpr float beyondEverything = 1e6f;
    constexpr float margin = 1e-3f;
    Ray unit{ray.origin, Normalized(ray.direction)};
    // The cap keeps an unlimited ray finite; infinity times a zero direction would be NaN.
    Vec3 half = unit.direction * (std::min(length, beyondEverything) / 2);

    std::optional<RayHit> nearest;
    // A ray along an axis has a box without thickness, so the margin gives it some: half of (5, 0,
    // 0) becomes (5.006, 0.001, 0.001).
    for (const auto* entry : ColliderGrid::Get().Near({ray.origin + half, glm::abs(half) * (1 + margin) + margin})) {
        Collider& collider = *entry->collider;
        if (collider.isTrigger() || !(layers & Layers::Mask(collider.object().layer))) continue;
        std::optional<Gap> hit = Cast(unit, entry->volume);
        if (!hit || hit->distance > length || (nearest && hit->distance >= nearest->distance)) continue;
        nearest = {&collider, unit.PointAt(hit->distance), hit->normal, hit->distance};
    }
    return nearest;
}

LayerMask Physics::LayersMetBy(int layer) {
    return ~PerSession<LayerRules>().ignored[layer & 31];
}

}  // namespace engine
