/*
 * Runs an endless cycle of waiting, switching on, waiting and switching off. Once StartEffectLoop
 * has set its flag, OnEnabled begins the cycle afresh.
 */
#include "scenes/effects/ParticleTimer.h"

#include "engine/object/Object.h"
#include "scenes/animation/CTSDeltaTimer.h"

void ParticleTimer::LazyStart() {
    StartEffectLoop();
}

void ParticleTimer::StartEffectLoop() {
    StopRoutines();
    startEffectLoop_ = true;
    StartRoutine(Cycle());
}

void ParticleTimer::OnCreated() {
    if (effect) effect->SetActive(false);
}

void ParticleTimer::OnEnabled() {
    if (startEffectLoop_) StartEffectLoop();
}

Routine ParticleTimer::Cycle() {
    for (;;) {
        co_await CTSWaitForSeconds(startDelay);
        Switch(true);
        co_await CTSWaitForSeconds(duration);
        Switch(false);
        // The next startDelay follows directly: with delays of 1 and 3 seconds, the pause between
        // two bursts is 4.
        co_await CTSWaitForSeconds(endDelay);
    }
}

void ParticleTimer::Switch(bool on) {
    if (effect) effect->SetActive(on);
    object().Get<engine::Collider>()->SetEnabled(on);
}
