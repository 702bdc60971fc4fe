// The blob shadow of a car, a pet or an obstacle, on an object below the model. It falls on any ground but a surface
// whose `ShadowReceiver` is switched off.
#pragma once

#include "Common.h"
#include "engine/render/BlobShadow.h"

class ShadowProjector : public engine::BlobShadow {
public:
    /// Whether a camera sees any renderer at or below the object's parent.
    bool IsVisible() const;

    void Paint(const engine::Camera& camera, engine::Canvas& canvas) override;

    static void Describe(auto& d) {
        d.Field("orthographicSize", &ShadowProjector::orthographicSize);
        d.Field("color", &ShadowProjector::color);
        d.Field("reach", &ShadowProjector::reach);
        d.Field("ground", &ShadowProjector::ground);
    }

    float orthographicSize = 0.25f;  // the radius of its dark middle, in world units
};

/// Marks a surface, on the object of its collider or below it, whose shadows can be switched off.
class ShadowReceiver : public Component {
public:
    void OnFirstFrame() override { InitReceiver(); }

protected:
    virtual void InitReceiver() {}
};
