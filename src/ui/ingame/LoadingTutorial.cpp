/*
 * Looks up the tip's text, and freezes the listed clips and particles at their set moments.
 */
#include "ui/ingame/LoadingTutorial.h"

#include "core/text/Localization2.h"

std::string LoadingTutorial::GetTip() const {
    return Localization2::Get(_tipID);
}

void LoadingTutorial::UpdateState() {
    for (const auto& [anim, name, frame] : aniPauseList) {
        anim->Play(name);
        engine::ClipState& state = anim->state(name);
        // Turns frames into seconds: frame 60 at 30 a second is 2.
        state.time = frame / state.clip->frameRate;
        state.speed = 0;
    }
    for (const auto& [particle, time] : effectPauseList) particle->Simulate(time, true);
}
