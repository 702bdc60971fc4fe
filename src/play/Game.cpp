#include "play/Game.h"

#include "engine/time/Time.h"
#include "model/G.h"
#include "model/events/EventCreator.h"

float PlayState::timeScale() const {
    return engine::Time::PlayScale();
}

void PlayState::SetTimeScale(float scale) {
    engine::Time::SetPlayScale(scale);
    G.DispatchEvent(EventCreator::ChangeGameTimeScale(scale));
}

bool PlayState::isPaused() const {
    return engine::Time::IsPlayHeld();
}

void PlayState::SetPaused(bool paused) {
    engine::Time::HoldPlay(paused);
    G.DispatchEvent(EventCreator::ChangeGamePauseState(paused));
}
