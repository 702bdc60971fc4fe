/*
 * Sets the ambient colour and the main light's colour, at once or through named tweens. The tweens
 * belong to the singleton, which is how SetDefaultLight can stop them before it writes the
 * defaults. The main light is looked up anew each time, so no reference to it is carried from one
 * scene to the next.
 */
#include "scenes/looks/LightControl.h"

#include "engine/animation/Tweens.h"
#include "enginekit/drawing/ColorUtil.h"

namespace {

// Greys, from 0 to 255.
constexpr float DefaultAmbient = 128;
constexpr float DefaultMainLight = 255;

// One grey number is tweened, and it starts from red alone: a light of (0.2, 0.6, 0.6) begins at
// grey 51, whatever its green and blue.
void TweenLight(const char* name, Color from, float toGrey, void (*set)(Color)) {
    auto show = [set](float grey) { set(Zelkin::ColorUtil::GetColor(grey)); };
    engine::Tweens::FromTo(&LightControl::instance(), from.r * 255, toGrey, 0.8f, show)
        .SetEase(engine::Ease::inExpo)
        .SetName(name);
}

}  // namespace

void LightControl::SetAmbientLightColor(Color color) {
    engine::Atmosphere::Get().ambient = color;
}

void LightControl::SetMainLightColor(Color color) {
    if (Ref<engine::Light> light = GetMainLight()) light->color = color;
}

Ref<engine::Light> LightControl::GetMainLight() {
    Ref<Object> core = engine::Scene::Find("_GamePlayCore");
    return core ? core->GetBelow<engine::Light>() : nullptr;
}

void LightControl::SetDefaultLight() {
    // Every scene begins here: a return that the last one began must not run on into this one's weather.
    if (IsExistInstance()) engine::Tween::Stop(&instance());
    SetAmbientLightColor(Zelkin::ColorUtil::GetColor(DefaultAmbient));
    SetMainLightColor(Zelkin::ColorUtil::GetColor(DefaultMainLight));
}

void LightControl::SetDefaultLightByTween() {
    TweenLight("AmbientLightTween", engine::Atmosphere::Get().ambient, DefaultAmbient, SetAmbientLightColor);
    if (Ref<engine::Light> light = GetMainLight())
        TweenLight("MainLightTween", light->color, DefaultMainLight, SetMainLightColor);
}
