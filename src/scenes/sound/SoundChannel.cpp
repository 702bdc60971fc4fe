/*
 * Holds one current sound, which either ends and gives way to the queue or is dismissed to the
 * list of those fading out. Start dismisses the last sound itself, and the shared fader destroys
 * it at the end.
 */
#include "scenes/sound/SoundChannel.h"

namespace {

void Discard(SoundChannel::Source source) {
    if (!source) return;
    source->Stop();
    source->object().Destroy();
}

}  // namespace

void SoundChannel::Play(const std::vector<Source>& sources) {
    if (sources.empty()) return Dismiss();
    Start(sources.front(), bool(current_));
    // Start empties the queue through Dismiss, so the followers can only go in after it.
    queue_.assign(sources.begin() + 1, sources.end());
}

void SoundChannel::Prepare(Source source) {
    Discard(std::exchange(prepared_, source));
}

void SoundChannel::PlayPrepared(bool crossFade) {
    if (prepared_) Start(std::exchange(prepared_, {}), crossFade);
}

void SoundChannel::PlayNextWhenDue() {
    if (queue_.empty() || !current_ || current_->isPlaying()) return;
    Discard(std::exchange(current_, queue_.front()));
    queue_.pop_front();
    if (!current_) return;
    current_->ignoreListenerVolume = true;
    // At a first source of 0.8 and a base of 0.5, a follower is heard at 0.4, whatever its own
    // volume.
    current_->volume = heardVolume();
    current_->Play();
}

void SoundChannel::Dismiss() {
    DropQueue();
    std::erase(leaving_, nullptr);
    if (!current_) return;
    fader_.FadeOut(current_, heardVolume(), true);
    leaving_.push_back(std::exchange(current_, {}));
}

void SoundChannel::DropQueue() {
    for (const Source& source : std::exchange(queue_, {})) Discard(source);
}

void SoundChannel::Stop() {
    DropQueue();
    Prepare({});
    Discard(std::exchange(current_, {}));
}

void SoundChannel::SetBaseVolume(float volume) {
    if (std::exchange(baseVolume_, volume) != volume) ApplyVolume();
}

void SoundChannel::SetMute(bool mute) {
    mute_ = mute;
    ApplyVolume();
}

void SoundChannel::Start(Source source, bool crossFade) {
    if (source) volumeSource_ = source->volume;
    Dismiss();
    if (!source) return;
    current_ = source;
    source->ignoreListenerVolume = true;
    source->volume = heardVolume();
    // FadeIn silences the source again, so it has to come before Play.
    if (crossFade && !leaving_.empty()) fader_.FadeIn(source, heardVolume(), leaving_.back());
    source->Play();
}

void SoundChannel::ApplyVolume() {
    // Finishing a leaving source destroys it, so a new volume or a mute cuts the tail of a
    // cross-fade.
    for (const Source& source : std::exchange(leaving_, {})) fader_.Finish(source);
    fader_.Finish(current_);
    if (current_) current_->volume = heardVolume();
}
