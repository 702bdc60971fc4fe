// Switches an effect and its object's collider on and off for ever, on the game clock: a geyser, a flame.
#pragma once

#include "Common.h"
#include "engine/physics/Collider.h"

class ParticleTimer : public Component {
public:
    /// The track calls it at the start of the race, when `autoStart` is set.
    void LazyStart();
    /// From the beginning of the cycle, now and whenever the object is shown again.
    void StartEffectLoop();

    void OnCreated() override;
    void OnEnabled() override;

    static void Describe(auto& d) {
        d.Field("autoStart", &ParticleTimer::autoStart);
        d.Field("startDelay", &ParticleTimer::startDelay);
        d.Field("duration", &ParticleTimer::duration);
        d.Field("endDelay", &ParticleTimer::endDelay);
        d.Field("effect", &ParticleTimer::effect);
    }

    bool autoStart = true;
    // Seconds off, on, and off again.
    float startDelay = 0;
    float duration = 0;
    float endDelay = 0;
    Ref<Object> effect;  // may be none

private:
    Routine Cycle();
    void Switch(bool on);

    bool startEffectLoop_ = false;
};
