/*
 * Casts a ray down from the object and lets BlobShadow paint, unless the ground it meets has a
 * disabled receiver.
 */
#include "scenes/looks/shadows/ShadowProjector.h"

#include "engine/object/Object.h"
#include "engine/physics/Physics.h"
#include "engine/render/MeshRenderer.h"

bool ShadowProjector::IsVisible() const {
    // The renderers are sought below the parent, so the whole model counts, not just the
    // projector's own branch.
    Object& model = object().parent() ? *object().parent() : object();
    return std::ranges::any_of(model.GetAllBelow<engine::MeshRenderer>(),
                               [](const auto& renderer) { return renderer->IsVisible(); });
}

void ShadowProjector::Paint(const engine::Camera& camera, engine::Canvas& canvas) {
    constexpr float Headroom = 0.1f;
    constexpr float SoftEdge = 2.4f;  // how far the blob reaches, in radii of its middle

    auto hit = engine::Physics::Raycast({object().position() + engine::Up * Headroom, -engine::Up}, reach, ground);
    Ref<ShadowReceiver> receiver = hit ? hit->object().GetBelow<ShadowReceiver>() : nullptr;
    // No hit, or ground without a receiver, does not stop the painting.
    if (receiver && !receiver->enabled()) return;
    size = orthographicSize * SoftEdge;
    BlobShadow::Paint(camera, canvas);
}
