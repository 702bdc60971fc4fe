// The colour of the ambient light and of a play scene's main light, which the weather changes and results put back.
#pragma once

#include "engine/render/Light.h"
#include "enginekit/objects/SingletonMB.h"

class LightControl : public SingletonMB<LightControl> {
public:
    static void SetAmbientLightColor(Color color);
    /// Nothing without a main light.
    static void SetMainLightColor(Color color);
    /// The first below "_GamePlayCore"; none in a scene without that.
    static Ref<engine::Light> GetMainLight();

    /// A middle grey, and a white main light.
    static void SetDefaultLight();
    /// The same in 0.8 s, through greys that begin as bright as each light is red.
    static void SetDefaultLightByTween();
};
