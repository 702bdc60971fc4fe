// Plays a clip of its own list on its object's audio source, when an animation's event names it.
#pragma once

#include "Common.h"
#include "engine/audio/AudioSource.h"

class AniSoundEventListener : public Component {
public:
    void PlaySound() { PlaySoundAt(0); }
    /// Nothing for an index outside the list.
    void PlaySoundAt(int index) {
        if (index < 0 || index >= std::ssize(soundList)) return;
        audioSource->clip = soundList[index];
        audioSource->Play();
    }

    void OnCreated() override {
        audioSource = object().GetOrAdd<engine::AudioSource>();
        if (soundList.empty()) Log::Error("There is no sound");
    }

    static void Describe(auto& d) {
        d.Field("soundList", &AniSoundEventListener::soundList);
        d.Operation("PlaySound", &AniSoundEventListener::PlaySound);
        d.Operation("PlaySoundAt", &AniSoundEventListener::PlaySoundAt);
    }

private:
    std::vector<std::shared_ptr<engine::SoundClip>> soundList;
    Ref<engine::AudioSource> audioSource;
};
