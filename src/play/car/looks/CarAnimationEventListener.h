// Turns what the clips of a car's body call out into sounds. It stands beside their player.
#pragma once

#include "engine/object/Object.h"
#include "model/enums/Sounds.h"
#include "scenes/animation/AniEventListenerBase.h"

#include <map>

class CarControl;

class CarAnimationEventListener : public AniEventListenerBase {
public:
    void Init(CarControl& car);

    /// Only the player's car is heard, and its steps only on the ground.
    void PlaySound(ANI_SOUND_TYPE type);
    /// One of `eventSoundList`.
    void PlaySoundByName(const std::string& soundName);
    bool CanPlayFootSound() const;

    void OnCreated() override;

    static void Describe(auto& d) {
        AniEventListenerBase::Describe(d);
        d.Field("eventSoundList", &CarAnimationEventListener::eventSoundList);
        d.Operation("PlaySound", &CarAnimationEventListener::PlaySound);
        d.Operation("PlaySoundByName", &CarAnimationEventListener::PlaySoundByName);
    }

    std::vector<Ref<Object>> eventSoundList;
    Ref<CarControl> ctlCar;

private:
    std::map<std::string, Ref<Object>> sounds;  // by name
};
