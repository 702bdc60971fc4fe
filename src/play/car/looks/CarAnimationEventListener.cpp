/*
 * Clip events arrive here by operation name. `PlaySound` passes them on as game events and stays
 * silent until `Init` has given it a car, while `PlaySoundByName` looks in the map filled at
 * creation and plays the sound directly.
 */
#include "play/car/looks/CarAnimationEventListener.h"

#include "enginekit/objects/ObjectPool.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/car/CarControl.h"
#include "play/car/params/ParamControl.h"
#include "scenes/sound/SoundManager.h"

void CarAnimationEventListener::Init(CarControl& car) {
    ctlCar = &car;
}

void CarAnimationEventListener::PlaySound(ANI_SOUND_TYPE type) {
    if (!ctlCar || !ctlCar->isActor) return;
    // Takes the maker, not the event, so nothing is built for a step that isn't heard.
    const auto step = [this](const auto& event) {
        if (CanPlayFootSound()) G.DispatchEvent(event());
    };
    switch (type) {
        case ANI_SOUND_TYPE::FootStep: return step(EventCreator::FootStepAniSoundEvent);
        case ANI_SOUND_TYPE::FootStep_L: return step(EventCreator::FootStepLeftAniSoundEvent);
        case ANI_SOUND_TYPE::FootStep_R: return step(EventCreator::FootStepRightAniSoundEvent);
        default: return G.DispatchEvent(EventCreator::AniSoundEvent(type));
    }
}

void CarAnimationEventListener::PlaySoundByName(const std::string& soundName) {
    const auto found = sounds.find(soundName);
    if (found == sounds.end()) return Log::Error("There is no sound: {}", soundName);
    SoundManager::instance().PlaySound(found->second);
}

bool CarAnimationEventListener::CanPlayFootSound() const {
    const ParamControl& param = *ctlCar->ctlParam;
    // A teleport or jump rules steps out even if the ground hit is still set; a slope counts as
    // ground without one.
    if (param.teleport->active || param.jump->active()) return false;
    return ctlCar->hitStatus.groundHit || param.slope->isLocated();
}

void CarAnimationEventListener::OnCreated() {
    AniEventListenerBase::OnCreated();
    for (const Ref<Object>& sound : eventSoundList) {
        ObjectPool::CreatePool(sound, 2);
        // Of two sounds with the same name, the later one stays.
        sounds[sound->name] = sound;
    }
}
