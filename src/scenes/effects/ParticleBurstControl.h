// Fires one burst whose size stands for an amount, and passes the callbacks on to the vacuum that gathers it, if any.
#pragma once

#include "scenes/effects/VacuumParticles.h"

class ParticleBurstControl : public Component {
public:
    using OnStep = VacuumParticles::OnStep;
    using OnProgress = VacuumParticles::OnProgress;

    /// An amount above `burstAmountMin` is scaled down to a number of particles.
    void Init(int amount, bool play, OnStep onStep = {}, OnProgress onProgress = {}, Action onFinish = {});
    /// Of that many particles; `burstAmountMin` for none.
    void Play(int amount, OnStep onStep = {}, OnProgress onProgress = {}, Action onFinish = {});
    void Stop();
    /// −1 before the first `Init`.
    int amount() const { return burstAmount_; }

    void SetVacuumTarget(Ref<Object> target) { vp->SetTarget(target); }
    void SetCallbacks(OnStep onStep, OnProgress onProgress, Action onFinish);
    void SetOnStepCallback(OnStep callback);
    void SetOnProgressCallback(OnProgress callback);
    void SetOnFinishCallback(Action callback);

    static void Describe(auto& d) {
        d.Field("ps", &ParticleBurstControl::ps);
        d.Field("vp", &ParticleBurstControl::vp);
        d.Field("burstAmountMin", &ParticleBurstControl::burstAmountMin);
        d.Field("burstAmountScale", &ParticleBurstControl::burstAmountScale);
        d.Field("burstAmountAdd", &ParticleBurstControl::burstAmountAdd);
    }

    Ref<engine::ParticleSystem> ps;
    Ref<VacuumParticles> vp;
    int burstAmountMin = 5;
    float burstAmountScale = 0.1f;
    int burstAmountAdd = 5;

private:
    int burstAmount_ = -1;
};
