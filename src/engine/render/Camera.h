// Looks along its object's +z. Every running camera draws each frame, the lowest `depth` first.
//
// Screen points are pixels from the lower left corner of the screen; viewport points run from 0 to 1 across the
// camera's part of it. The z of both is the distance along the view axis, in world units.
#pragma once

#include "engine/base/Enum.h"
#include "engine/math/Color.h"
#include "engine/math/Shapes.h"
#include "engine/object/Component.h"
#include "engine/object/Layers.h"

#include <array>
#include <vector>

namespace engine {

class Texture;

/// The space that a camera sees.
class Frustum {
public:
    explicit Frustum(const Mat4& worldToClip);

    /// May say yes to a box that lies just outside a corner.
    bool Touches(const Bounds& bounds) const;

private:
    std::array<Vec4, 6> planes_;
};

class Camera : public Component {
public:
    NESTED_NAMED_ENUM(Clear,
                      sky,    // from `background` at the bottom to `skyColor` at the top
                      color,  // `background`
                      depth   // draws over what earlier cameras have drawn
    );

    /// The running ones, in the order in which they draw.
    static std::vector<Ref<Camera>> All();
    /// The first running one whose object is tagged "MainCamera".
    static Ref<Camera> Main();
    /// The last to draw that sees the layer.
    static Ref<Camera> OfLayer(int layer);

    /// Its part of the screen.
    Rect pixelRect() const;
    /// Width over height.
    float aspect() const;

    /// The scale of the object plays no part.
    Mat4 WorldToView() const;
    Mat4 Projection(float aspect) const;
    Frustum frustum() const { return Frustum(Projection(aspect()) * WorldToView()); }

    Vec3 WorldToViewport(Vec3 point) const;
    Vec3 ViewportToWorld(Vec3 point) const;
    Vec3 ViewportToScreen(Vec3 point) const;
    Vec3 ScreenToViewport(Vec3 point) const;
    Vec3 WorldToScreen(Vec3 point) const { return ViewportToScreen(WorldToViewport(point)); }
    Vec3 ScreenToWorld(Vec3 point) const { return ViewportToWorld(ScreenToViewport(point)); }
    /// Begins on the near plane.
    Ray RayThrough(Vec2 screenPoint) const;

    /// Draws now, running or not, into a texture that keeps its size.
    void Render(Texture& target);

    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(auto& d) {
        d.Field("orthographic", &Camera::orthographic);
        d.Field("orthographicSize", &Camera::orthographicSize);
        d.Field("fieldOfView", &Camera::fieldOfView);
        d.Field("near", &Camera::near);
        d.Field("far", &Camera::far);
        d.Field("depth", &Camera::depth);
        d.Field("layers", &Camera::layers);
        d.Field("viewport", &Camera::viewport);
        d.Field("clear", &Camera::clear);
        d.Field("background", &Camera::background);
        d.Field("skyColor", &Camera::skyColor);
    }

    bool orthographic = false;
    float orthographicSize = 1;  // half the height, in world units
    float fieldOfView = 60;      // degrees from bottom to top
    float near = 0.3f;           // an orthographic camera's may be negative
    float far = 200;
    float depth = 0;
    LayerSet layers;
    Rect viewport{0, 0, 1, 1};  // in shares of the screen
    Clear clear = Clear::sky;
    Color background{0.84f, 0.95f, 1};
    Color skyColor{0.33f, 0.71f, 1};

private:
    /// Half the width and height of what is seen at a distance.
    Vec2 HalfSizeAt(float distance) const;
};

}  // namespace engine
