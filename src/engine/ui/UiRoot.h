// The top of a scene's interface. Below it, local units are those of a canvas of 1080 × 1920 with its origin in the
// middle; a screen of another shape adds to one side. In the world the screen is always 2 units high.
#pragma once

#include "engine/math/Math.h"
#include "engine/object/Component.h"

namespace engine {

class UiRoot : public Component {
public:
    static constexpr Vec2 DesignSize{1080, 1920};

    /// The whole screen, in canvas units.
    static Vec2 CanvasSize();

    /// Screen points are pixels from the lower left corner. These agree with the root's camera.
    Vec3 ScreenToWorld(Vec2 point) const;
    Vec2 WorldToScreen(Vec3 point) const;

    void OnCreated() override;
    void OnFrame() override;

private:
    Vec2 fitted_;  // the canvas size that the scale was made for
};

}  // namespace engine
