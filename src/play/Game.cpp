#include "play/Game.h"

#include "engine/base/Session.h"
#include "model/G.h"
#include "model/events/EventCreator.h"

namespace Game {
namespace {

struct Pace {
    float timeScale = 1;
    bool isPaused = false;
};

}  // namespace

float timeScale() {
    return engine::PerSession<Pace>().timeScale;
}

void SetTimeScale(float scale) {
    engine::PerSession<Pace>().timeScale = scale;
    G::DispatchEvent(EventCreator::ChangeGameTimeScale(scale));
}

bool isPaused() {
    return engine::PerSession<Pace>().isPaused;
}

void SetPaused(bool paused) {
    engine::PerSession<Pace>().isPaused = paused;
    G::DispatchEvent(EventCreator::ChangeGamePauseState(paused));
}

void Reset() {
    becamePaused = isReady = false;
}

}  // namespace Game
