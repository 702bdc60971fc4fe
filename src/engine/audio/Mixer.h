// Decodes the voices and adds them up. The game's thread gives the orders, the sound device's thread calls `Mix`.
#pragma once

#include "engine/audio/Audio.h"

#include <mutex>
#include <optional>
#include <span>
#include <vector>

namespace engine {

class Mixer : public AudioBackend {
public:
    void Play(Id voice, std::shared_ptr<const SoundClip> clip, float from, bool loop, float gain) override;
    void SetGain(Id voice, float gain) override;
    void Stop(Id voice) override;
    void StopAll();

    /// The next samples, left and right in turn, within ±1. A change of gain is spread over them, or it would click.
    void Mix(std::span<float> samples);

private:
    struct Channel {
        /// False when it has no more to give.
        bool AddTo(std::span<float> samples, std::span<short> scratch);

        Id voice;  // 0 once stopped
        std::shared_ptr<const SoundClip> clip;
        float from;
        bool loop;
        float gain, wantedGain;
        std::optional<SoundDecoder> decoder;  // opened by the device's thread, which has the time
    };

    std::mutex mutex_;
    std::vector<Channel> channels_;
    std::vector<short> scratch_;
};

}  // namespace engine
