// Each time its object is shown, keeps the light beside it dark for a while and then fades it, on the game clock.
#pragma once

#include "engine/render/Light.h"
#include "scenes/animation/CTSDeltaTimer.h"

class CTSLightIntensityFade : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("endAction", &CTSLightIntensityFade::endAction);
        d.Field("duration", &CTSLightIntensityFade::duration);
        d.Field("delay", &CTSLightIntensityFade::delay);
        d.Field("finalIntensity", &CTSLightIntensityFade::finalIntensity);
    }

    TYPE_CTS_END_ACTION endAction{};
    float duration = 1;  // seconds
    float delay = 0;
    float finalIntensity = 0;  // approached, but never set

private:
    Ref<engine::Light> compLight_;
    float baseIntensity_ = 0;
    bool started_ = false;
    float elapsed_ = 0;
};
