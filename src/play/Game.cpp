#include "play/Game.h"

#include "engine/time/Time.h"
#include "model/G.h"
#include "model/events/EventCreator.h"

namespace Game {

float timeScale() {
    return engine::Time::PlayScale();
}

void SetTimeScale(float scale) {
    engine::Time::SetPlayScale(scale);
    G::DispatchEvent(EventCreator::ChangeGameTimeScale(scale));
}

bool isPaused() {
    return engine::Time::IsPlayHeld();
}

void SetPaused(bool paused) {
    engine::Time::HoldPlay(paused);
    G::DispatchEvent(EventCreator::ChangeGamePauseState(paused));
}

void Reset() {
    becamePaused = isReady = false;
}

}  // namespace Game
