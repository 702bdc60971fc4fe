/*
 * Runs a particle system in one of two ways, chosen once in Init. Simulated, it is moved on by
 * each frame's game time; otherwise the engine runs it, and a frame without game time pauses it
 * together with those below. Play and Stop both go through Rewind, and OnFrame looks for the end
 * only after advancing.
 */
#include "scenes/animation/CTSParticleSystem.h"

#include "engine/object/Object.h"
#include "model/G.h"

namespace {

constexpr auto Alone = engine::ParticleSystem::With::nothing;

}  // namespace

void CTSParticleSystem::Init() {
    if (ps_) return;
    ps_ = object().Get<engine::ParticleSystem>();
    isSimulated_ = G.ctsParticleType == CTSType::Simulation;
}

void CTSParticleSystem::Play() {
    Rewind(true);
    isSimulated_ ? ps_->Simulate(0, true, Alone) : ps_->Play();
}

void CTSParticleSystem::Stop() {
    Rewind(false);
}

void CTSParticleSystem::Pause() {
    pause_ = true;
    for (const Ref<engine::ParticleSystem>& each : object().GetAllBelow<engine::ParticleSystem>()) {
        if (!each->isPlaying()) continue;  // resuming one that has played out would begin it again
        each->Pause(Alone);
        paused_.push_back(each);
    }
}

void CTSParticleSystem::Resume() {
    pause_ = false;
    // The list is emptied as it is taken, and systems destroyed during the pause are skipped.
    for (const Ref<engine::ParticleSystem>& each : std::exchange(paused_, {})) {
        if (each) each->Play(Alone);
    }
}

void CTSParticleSystem::OnEnabled() {
    if (ps_->playWhenShown) Play();
}

void CTSParticleSystem::OnFrame() {
    if (!started_) return;
    Advance(CTSDeltaTimer::deltaTime());
    if (HasEnded()) End();
}

void CTSParticleSystem::Rewind(bool started) {
    Init();
    // Stop thus hides the system at once, and Play shows it again after End has hidden it.
    started_ = ps_->isDrawn = started;
    pause_ = false;
    paused_.clear();
    elapsed_ = 0;
    ps_->SetTime(0);
    ps_->Clear(Alone);
}

void CTSParticleSystem::Advance(float seconds) {
    if (isSimulated_) {
        ps_->Simulate(seconds, false, Alone);
        elapsed_ += seconds;
    } else if (pause_ != (seconds == 0)) {
        // Reached only when the pause and the clock disagree, so a standstill pauses once and not
        // every frame.
        pause_ ? Resume() : Pause();
    }
}

// With a duration of 2 s, a simulated system still runs at 2.5 s while a particle is left. In the
// other way a paused system is not playing either, so the pause has to be ruled out.
bool CTSParticleSystem::HasEnded() const {
    if (ps_->loop) return false;
    // A system's duration is only that of its emitting.
    return isSimulated_ ? elapsed_ >= ps_->duration && ps_->particles.empty() : !pause_ && !ps_->isPlaying();
}

void CTSParticleSystem::End() {
    started_ = false;
    if (endAction == TYPE_CTS_END_ACTION::custom) {
        if (customAction == TYPE_CTS_END_ACTION_PARTICLE::deactivateRenderer) ps_->isDrawn = false;
    } else if (endAction != TYPE_CTS_END_ACTION::none) {
        object().SetActive(false);
    }
}
