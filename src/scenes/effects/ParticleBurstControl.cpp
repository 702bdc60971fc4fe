/*
 * Turns an amount into a particle count and fires it as a single burst. Init works out the count
 * and can pass it straight to Play, which restarts the particle system from time zero and then
 * starts the vacuum, if there is one, with the same callbacks. Without a vacuum the callbacks are
 * dropped.
 */
#include "scenes/effects/ParticleBurstControl.h"

void ParticleBurstControl::Init(int amount, bool play, OnStep onStep, OnProgress onProgress, Action onFinish) {
    // With the default fields, 5 stays 5, 6 becomes round(0.6) + 5 = 6 and 100 becomes 15. A
    // minimum below 1 scales every amount.
    bool isScaled = burstAmountMin < 1 || burstAmountMin < amount;
    burstAmount_ =
        isScaled ? engine::RoundToInt(burstAmountScale * static_cast<float>(amount)) + burstAmountAdd : amount;
    if (play) Play(burstAmount_, onStep, onProgress, onFinish);
}

void ParticleBurstControl::Play(int amount, OnStep onStep, OnProgress onProgress, Action onFinish) {
    if (amount < 1) amount = burstAmountMin;
    object().SetActive(true);
    ps->rate = 0;
    ps->burst = amount;
    ps->SetTime(0);
    ps->Play();
    if (!vp) return;
    // The system can't hold more than maxParticles, so a higher total would never be reached and
    // onFinish would not come.
    vp->SetBurstAmount(std::min(amount, ps->maxParticles));
    vp->Play(onStep, onProgress, onFinish);  // also one that plays by itself: `Stop` may have switched it off
}

void ParticleBurstControl::Stop() {
    ps->Stop();
    if (vp) vp->Clear();
    ps->Clear();
}

void ParticleBurstControl::SetCallbacks(OnStep onStep, OnProgress onProgress, Action onFinish) {
    if (vp) vp->SetCallbacks(onStep, onProgress, onFinish);
}

void ParticleBurstControl::SetOnStepCallback(OnStep callback) {
    if (vp) vp->SetOnStepCallback(callback);
}

void ParticleBurstControl::SetOnProgressCallback(OnProgress callback) {
    if (vp) vp->SetOnProgressCallback(callback);
}

void ParticleBurstControl::SetOnFinishCallback(Action callback) {
    if (vp) vp->SetOnFinishCallback(callback);
}
