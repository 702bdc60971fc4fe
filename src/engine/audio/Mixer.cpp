#include "engine/audio/Mixer.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

/// Leaves all but the loudest samples alone, and bends those instead of cutting them off.
float Limited(float sample) {
    constexpr float knee = 0.8f;
    float excess = std::abs(sample) - knee;
    return excess <= 0 ? sample : std::copysign(knee + (1 - knee) * std::tanh(excess / (1 - knee)), sample);
}

}  // namespace

void Mixer::Play(Id voice, std::shared_ptr<const SoundClip> clip, float from, bool loop, float gain) {
    Stop(voice);
    std::lock_guard lock(mutex_);
    channels_.push_back({voice, std::move(clip), from, loop, from > 0 ? 0 : gain, gain});
}

void Mixer::SetGain(Id voice, float gain) {
    std::lock_guard lock(mutex_);
    for (Channel& channel : channels_) {
        if (channel.voice == voice) channel.wantedGain = gain;
    }
}

void Mixer::Stop(Id voice) {
    std::lock_guard lock(mutex_);
    std::erase_if(channels_, [&](const Channel& channel) { return channel.voice == voice && !channel.decoder; });
    for (Channel& channel : channels_) {
        if (channel.voice != voice) continue;
        channel.voice = 0;
        channel.wantedGain = 0;
    }
}

void Mixer::StopAll() {
    std::lock_guard lock(mutex_);
    channels_.clear();
}

void Mixer::Mix(std::span<float> samples) {
    std::ranges::fill(samples, 0.f);
    std::lock_guard lock(mutex_);
    scratch_.resize(samples.size());
    for (auto channel = channels_.begin(); channel != channels_.end();) {
        channel = channel->AddTo(samples, scratch_) ? channel + 1 : channels_.erase(channel);
    }
    std::ranges::transform(samples, samples.begin(), Limited);
}

bool Mixer::Channel::AddTo(std::span<float> samples, std::span<short> scratch) {
    if (!decoder) decoder.emplace(*clip).Seek(from);

    size_t filled = decoder->Read(scratch).size();
    while (loop && filled < scratch.size()) {
        decoder->Seek(0);
        size_t more = decoder->Read(scratch.subspan(filled)).size();
        if (more == 0) break;
        filled += more;
    }

    float slope = (wantedGain - gain) / static_cast<float>(samples.size());
    for (size_t i = 0; i < filled; ++i) samples[i] += scratch[i] / 32768.f * (gain + slope * static_cast<float>(i));
    gain = wantedGain;
    return voice != 0 && filled == samples.size();
}

}  // namespace engine
