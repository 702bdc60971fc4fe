// Chooses between the two ways in which a weather template is lit.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

class WeatherLightDeviceSelector : public Component {
public:
    static bool CanUsePointLight() { return true; }

    void OnCreated() override {
        usePointLight->SetActive(CanUsePointLight());
        useDirectLight->SetActive(!CanUsePointLight());
    }

    static void Describe(auto& d) {
        d.Field("usePointLight", &WeatherLightDeviceSelector::usePointLight);
        d.Field("useDirectLight", &WeatherLightDeviceSelector::useDirectLight);
    }

    Ref<Object> usePointLight, useDirectLight;
};
