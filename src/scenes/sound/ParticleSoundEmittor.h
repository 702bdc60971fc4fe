// Plays an item of settings/Sounds.yaml in each frame in which a particle system has gained or lost particles.
#pragma once

#include "Common.h"
#include "engine/audio/Sounds.h"
#include "engine/object/Object.h"
#include "engine/render/ParticleSystem.h"

class ParticleSoundEmittor : public Component {
public:
    void OnFirstFrame() override {
        if (!ps) ps = object().Get<engine::ParticleSystem>();
    }
    void OnFrame() override {
        const int count = ps->particleCount();
        const std::string& sound = count < numberOfParticles ? deathSound : birthSound;
        if (std::exchange(numberOfParticles, count) != count && !sound.empty()) engine::Sounds::Play(sound);
    }

    static void Describe(auto& d) {
        d.Field("ps", &ParticleSoundEmittor::ps);
        d.Field("birthSound", &ParticleSoundEmittor::birthSound);
        d.Field("deathSound", &ParticleSoundEmittor::deathSound);
    }

private:
    Ref<engine::ParticleSystem> ps;  // the object's own unless given
    std::string birthSound, deathSound;
    int numberOfParticles = 0;
};
