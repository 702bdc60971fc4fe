// A soft dark spot on the collider straight below its object. It shrinks and pales as the object rises.
#pragma once

#include "engine/object/Layers.h"
#include "engine/render/Painter.h"

namespace engine {

class BlobShadow : public Painter {
public:
    BlobShadow() { renderQueue = RenderQueue::Shadows; }

    void Paint(const Camera& camera, Canvas& canvas) override;

    static void Describe(auto& d) {
        Painter::Describe(d);
        d.Field("size", &BlobShadow::size);
        d.Field("color", &BlobShadow::color);
        d.Field("reach", &BlobShadow::reach);
        d.Field("ground", &BlobShadow::ground);
    }

    float size = 0.45f;  // the radius, in world units
    Color color{0.1f, 0.12f, 0.3f, 0.42f};
    float reach = 5;  // the height at which it is gone
    LayerSet ground;
};

}  // namespace engine
