/*
 * Prepares an obstacle's sounds on creation and plays them by either of two routes. A `SoundType`
 * goes out as an event through `G`, while a name is looked up in `sounds_` and handed straight to
 * the `SoundManager`. Both play at `soundPivot` and both stop at `turnOn`.
 */
#include "track/obstacles/looks/ObstacleAniEventListener.h"

#include "enginekit/objects/ObjectPool.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "scenes/sound/ObstacleSfxRepository.h"
#include "scenes/sound/SoundManager.h"

void ObstacleAniEventListener::OnCreated() {
    AniEventListenerBase::OnCreated();
    ObstacleSfxRepository::instance().AddSfx(soundTypeList);
    for (const Ref<Object>& sound : eventSoundList) {
        ObjectPool::CreatePool(sound, 2);
        // Keyed by the template's name, so of two templates with one name the later wins.
        sounds_[sound->name] = sound;
    }
}

void ObstacleAniEventListener::Play(SoundType type) {
    if (turnOn) G.DispatchEvent(EventCreator::PlayAniSoundObstacle(type, soundPivot));
}

void ObstacleAniEventListener::PlaySoundByName(const std::string& name) {
    // Comes before the lookup, so a silenced listener does not log unknown names either.
    if (!turnOn) return;
    auto found = sounds_.find(name);
    if (found == sounds_.end()) return Log::Error("There is no sound: {}", name);
    SoundManager::instance().PlaySound(found->second, soundPivot);
}
