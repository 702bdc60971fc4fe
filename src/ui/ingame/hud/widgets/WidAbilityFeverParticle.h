// The sparks of the skill button: a few while it charges, a shower once it is full.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/render/ParticleSystem.h"

class WidAbilityFeverParticle : public Component {
public:
    void Init() {
        object().SetActive(true);
        UpdateEmission(0);
    }
    void UpdateEmission(float progress) { ps->rate = progress * (progress < 1 ? 10 : 65); }

    static void Describe(auto& d) { d.Field("ps", &WidAbilityFeverParticle::ps); }

    Ref<engine::ParticleSystem> ps;
};
