// Questions to the colliders of the scene. Nothing here has weight or speed: the game moves things, physics measures.
#pragma once

#include "engine/object/Layers.h"
#include "engine/physics/Collider.h"

#include <limits>
#include <optional>

namespace engine {

struct RayHit {
    Ref<Collider> collider;
    Vec3 point;
    Vec3 normal;
    float distance = 0;

    Object& object() const { return collider->object(); }
};

namespace Physics {

inline constexpr float Unlimited = std::numeric_limits<float>::infinity();

/// The nearest hit. Rays pass through triggers and through whatever contains their origin.
std::optional<RayHit> Raycast(const Ray& ray, float length = Unlimited, LayerMask layers = AllLayers);

/// The layers that block this one and set off triggers with it: all but those content/settings/Physics.yaml takes out.
LayerMask LayersMetBy(int layer);

}  // namespace Physics
}  // namespace engine
