// The light of a scene. So far only the ambient light is looked after.
#pragma once

#include "StandIn.h"
#include "engine/render/Light.h"

namespace LightControl {

inline void SetDefaultLight() {
    StandIn("LightControl.SetDefaultLight");
    constexpr float Grey = 128 / 255.f;
    engine::Atmosphere::Get().ambient = {Grey, Grey, Grey};
}

}  // namespace LightControl
