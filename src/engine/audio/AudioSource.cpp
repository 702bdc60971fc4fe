#include "engine/audio/AudioSource.h"

#include "engine/base/Session.h"

namespace engine {
namespace {

struct Ear {
    Ref<AudioListener> listener;
};

}  // namespace

void AudioSource::PlayFrom(float seconds) {
    Stop();
    auto settings = [this] { return Voice::Settings{Gain(), loop}; };
    if (isRunning()) voice_ = Voice::Start(clip, settings, seconds);
}

void AudioSource::Stop() {
    if (voice_) voice_->Stop();
}

void AudioSource::OnEnabled() {
    if (playOnEnable) Play();
}

float AudioSource::Gain() const {
    float gain = volume * (ignoreListenerVolume ? 1 : Audio::ListenerVolume());
    const Ref<AudioListener>& listener = PerSession<Ear>().listener;
    if (range <= 0 || !listener || !listener->isRunning()) return gain;
    return gain * Clamp01(1 - glm::distance(object().position(), listener->object().position()) / range);
}

void AudioListener::OnEnabled() {
    PerSession<Ear>().listener = this;
}

}  // namespace engine
