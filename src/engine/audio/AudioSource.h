// A sound that belongs to an object: it plays only while the object is active and the source is switched on.
#pragma once

#include "engine/audio/Voice.h"
#include "engine/object/Object.h"

namespace engine {

class AudioSource : public Component {
public:
    /// From the start, or from that second; also when it was playing.
    void Play() { PlayFrom(0); }
    void PlayFrom(float seconds);
    void Stop();

    bool isPlaying() const { return static_cast<bool>(voice_); }
    /// Seconds into the clip; 0 when it is not playing.
    float time() const { return voice_ ? voice_->time() : 0; }

    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

    std::shared_ptr<SoundClip> clip;
    float volume = 1;
    bool loop = false;
    bool playOnEnable = false;
    bool ignoreListenerVolume = false;
    float range = 0;  // it dies away up to this distance from the listener; 0 is heard alike everywhere

    static void Describe(auto& d) {
        d.Field("clip", &AudioSource::clip);
        d.Field("volume", &AudioSource::volume);
        d.Field("loop", &AudioSource::loop);
        d.Field("playOnEnable", &AudioSource::playOnEnable);
        d.Field("ignoreListenerVolume", &AudioSource::ignoreListenerVolume);
        d.Field("range", &AudioSource::range);
    }

private:
    float Gain() const;

    Ref<Voice> voice_;
};

/// Where sources with a range are heard from. The one enabled last counts; without one, distance does not matter.
class AudioListener : public Component {
public:
    void OnEnabled() override;
};

}  // namespace engine
