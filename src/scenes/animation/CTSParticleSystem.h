// Runs the particle system beside it with the play. Usually it only pauses it while the game clock stands still; in a
// replay (`G.ctsParticleType`) it moves it on step by step.
#pragma once

#include "engine/render/ParticleSystem.h"
#include "scenes/animation/CTSDeltaTimer.h"

NAMED_ENUM(TYPE_CTS_END_ACTION_PARTICLE, deactivateRenderer);

class CTSParticleSystem : public Component {
public:
    /// Chooses the way for good. May come before the object has ever been shown.
    void Init();

    /// From the start.
    void Play();
    void Stop();
    void Pause();
    void Resume();

    void OnCreated() override { Init(); }
    void OnEnabled() override;
    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("endAction", &CTSParticleSystem::endAction);
        d.Field("customAction", &CTSParticleSystem::customAction);
    }

    TYPE_CTS_END_ACTION endAction = TYPE_CTS_END_ACTION::deactivate;  // `destroy` too only deactivates
    TYPE_CTS_END_ACTION_PARTICLE customAction{};

private:
    void Rewind(bool started);
    void Advance(float seconds);
    bool HasEnded() const;
    void End();

    Ref<engine::ParticleSystem> ps_;
    std::vector<Ref<engine::ParticleSystem>> paused_;  // it, and those below
    bool isSimulated_ = false;
    bool started_ = false;
    bool pause_ = false;
    float elapsed_ = 0;  // seconds simulated
};
