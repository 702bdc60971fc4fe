// Shows a chaser's shadow and its effect as far as the graphics quality allows.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

struct EUIEvent;

class ChaserControl : public Component {
public:
    void SetShadowActive(float quality);
    void SetEffectActive(float quality);

    void OnFirstFrame() override;

    static void Describe(auto& d) {
        d.Field("effect", &ChaserControl::effect);
        d.Field("shadow", &ChaserControl::shadow);
    }

    Ref<Object> effect, shadow;

private:
    void OnChangeGameQuality(const EUIEvent& event);
};
