/*
 * Creates the listener object, remembers the latest one for the session, and moves it to the car
 * named by the last CAR_INIT event. The component subscribes in OnCreated, and each event restarts
 * the routine that copies the car's position.
 */
#include "scenes/sound/GameAudioListener.h"

#include "engine/audio/AudioSource.h"
#include "engine/base/Session.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"

namespace {

struct LatestListener {
    Ref<GameAudioListener> listener;
};

}  // namespace

void GameAudioListener::Create() {
    if (instance()) Log::Error("{} is already created", instance()->object().name);
    engine::PerSession<LatestListener>().listener = Object::Create("GameAudioListener")->Add<GameAudioListener>();
}

Ref<GameAudioListener> GameAudioListener::instance() {
    return engine::PerSession<LatestListener>().listener;
}

Routine GameAudioListener::TrackTarget() {
    // The routine ends by itself when the target is gone, and the listener stays at the last
    // position.
    while (target) {
        object().SetPosition(target->position());
        co_await engine::Seconds(0.1);
    }
}

void GameAudioListener::OnCreated() {
    object().Add<engine::AudioListener>();
    G.ED->AddEventListener(PlimboEventType::CAR_INIT, this, &GameAudioListener::OnInitCharacter);
}

void GameAudioListener::OnDestroyed() {
    if (G.ED) G.ED->RemoveEventListener(PlimboEventType::CAR_INIT, this, &GameAudioListener::OnInitCharacter);
}

void GameAudioListener::OnInitCharacter(const EGameEvent& event) {
    target = &event.carActor->object();
    // Without this, each new car would add one more routine doing the same copying.
    StopRoutines();
    StartRoutine(TrackTarget());
}
