// Light and air. A camera's models are lit by the ambient light and by one sun: the brightest directional light on a
// layer that the camera sees, or else a white one over its left shoulder. Point and spot lights only keep their data.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Session.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {

/// Shines along its object's +z.
class Light : public Component {
public:
    NESTED_NAMED_ENUM(Kind, directional, point, spot);

    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(auto& d) {
        d.Field("kind", &Light::kind);
        d.Field("color", &Light::color);
        d.Field("intensity", &Light::intensity);
    }

    Kind kind = Kind::directional;
    Color color;
    float intensity = 1;
};

/// It stays as it is when the scene changes.
struct Atmosphere {
    static Atmosphere& Get() { return PerSession<Atmosphere>(); }

    /// With this grey and a white sun, what faces up shows about the colour it was given.
    Color ambient{0.5f, 0.5f, 0.5f};

    bool hasFog = false;  // for perspective cameras
    Color fogColor{0.84f, 0.95f, 1};
    float fogStart = 20;  // distances along the view axis
    float fogEnd = 60;
};

}  // namespace engine
