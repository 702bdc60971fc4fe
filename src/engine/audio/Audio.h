// All that sounds. The engine keeps each sound's time itself and only tells the back end what to play, so the game runs
// alike with speakers and without. The game plays through `AudioSource` and `Sounds`.
#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/base/Ref.h"

#include <memory>

namespace engine {

/// As it stands, this is the silent back end.
class AudioBackend {
public:
    virtual ~AudioBackend() = default;

    /// Replaces what the voice was playing. Unless it loops, it ends without a `Stop`.
    virtual void Play(Id /*voice*/, std::shared_ptr<const SoundClip>, float /*from*/, bool /*loop*/, float /*gain*/) {}
    virtual void SetGain(Id /*voice*/, float /*gain*/) {}
    virtual void Stop(Id /*voice*/) {}
    /// True once after it has lost every voice, as with a pair of headphones. Whatever still sounds is played again.
    virtual bool HasBegunAnew() { return false; }
};

namespace Audio {

void Use(std::unique_ptr<AudioBackend> backend);

/// From 0 to 1, over everything but music and the sources that ignore it.
float ListenerVolume();
void SetListenerVolume(float volume);

/// Holds every sound that is playing now; it still counts as playing.
void Pause();
void Resume();

/// The loop's call, once a frame.
void Advance();

}  // namespace Audio
}  // namespace engine
