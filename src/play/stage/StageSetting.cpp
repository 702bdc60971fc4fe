#include "play/stage/StageSetting.h"

#include "constants/Constants.h"
#include "constants/TemplateUtil.h"
#include "engine/render/Light.h"
#include "scenes/looks/LightControl.h"
#include "scenes/sound/SoundManager.h"
#include "storage/ResourceAssetProvider.h"

namespace {

struct WeatherLight {
    TYPE_WEATHER weather;
    Vec3 ambient, main;  // red, green and blue, 0 to 255
};

const WeatherLight WeatherLights[] = {
    {TYPE_WEATHER::night, {30, 30, 30}, {20, 20, 20}},      {TYPE_WEATHER::sunset, {124, 95, 87}, {219, 150, 87}},
    {TYPE_WEATHER::rain, {75, 75, 75}, {166, 168, 169}},    {TYPE_WEATHER::snow, {130, 130, 130}, {255, 255, 255}},
    {TYPE_WEATHER::sand, {118, 116, 128}, {255, 242, 223}}, {TYPE_WEATHER::fog, {100, 100, 100}, {100, 100, 100}},
};

Color FromBytes(Vec3 bytes) {
    return {bytes.x / 255, bytes.y / 255, bytes.z / 255};
}

}  // namespace

void StageSetting::UpdateWeather() const {
    const auto light = std::ranges::find(WeatherLights, weather, &WeatherLight::weather);
    if (light == std::end(WeatherLights)) return LightControl::SetDefaultLight();
    LightControl::SetAmbientLightColor(FromBytes(light->ambient));
    LightControl::SetMainLightColor(FromBytes(light->main));
}

void StageSetting::CreateWeatherEffect() {
    const std::string path = TemplateUtil::GetWeatherEffect(weather);
    const Ref<Object> original = path.empty() ? nullptr : Zelkin::ResourceAssetProvider::Load(path);
    if (!original) return;

    const Ref<Object> effect = original->Instantiate(Vec3(0), Quat(), &object());
    effect->name = "_Weather";
    for (const Ref<engine::Light>& light : effect->GetAllBelow<engine::Light>()) {
        if (light->kind == engine::Light::Kind::spot) light->kind = engine::Light::Kind::point;
    }
}

std::string StageSetting::ConvertToString(const std::string& stageName) {
    if (bgmName.empty()) bgmName = SoundManager::GetDefaultBgmName();
    return fmt::format("{}|{}|{}|{}|{}||{}", Constants::STAGE_OBJ().at("STAGE"), stageName, static_cast<int>(weather),
                       lapCount, bgmName, ambientSoundType);
}

void StageSetting::OnCreated() {
    bgmName = bgm ? bgm->name : SoundManager::GetDefaultBgmName();
}
