// A component that draws flat things: the interface, particles, trails, shadows, text in the world.
//
// A camera first draws its solid models. Then come painters and see-through models: by render queue, within a queue
// from far to near, and at one distance by `paintOrder`.
#pragma once

#include "engine/object/Component.h"
#include "engine/render/Canvas.h"

namespace engine {

class Camera;

namespace RenderQueue {
inline constexpr int Solid = 2000;
inline constexpr int Shadows = 2500;  // from here on things are blended
inline constexpr int SeeThrough = 3000;
}  // namespace RenderQueue

class Painter : public Component {
public:
    /// Called by each camera that sees the object's layer, and only when a picture is really made: change nothing here
    /// that the game can notice. Textures must live until the frame is over.
    virtual void Paint(const Camera& camera, Canvas& canvas) = 0;
    virtual int paintOrder() const { return 0; }

    // A class that overrides these calls them too.
    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(auto& d) { d.Field("renderQueue", &Painter::renderQueue); }

    int renderQueue = RenderQueue::SeeThrough;
};

}  // namespace engine
