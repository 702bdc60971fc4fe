// One long sound at a time, the music or the ambient loop, with those that are to follow it. It owns every source that
// it is given, and they go by its own volume, not by the listener's.
#pragma once

#include "scenes/sound/SoundFader.h"

#include <deque>

class SoundChannel {
public:
    using Source = SoundFader::Source;

    explicit SoundChannel(SoundFader& fader) : fader_(fader) {}

    /// The first replaces what is playing by a cross-fade; each of the others follows when the one before has ended.
    void Play(const std::vector<Source>& sources);
    /// Keeps a source for `PlayPrepared`, in place of the one that was kept.
    void Prepare(Source source);
    /// At its full volume at once, unless it is to cross-fade from a sound that can still be heard.
    void PlayPrepared(bool crossFade);
    /// Once a frame.
    void PlayNextWhenDue();

    /// What is playing fades out for good, and nothing follows it.
    void Dismiss();
    void DropQueue();
    /// Everything ends at once.
    void Stop();

    void FadeIn() { fader_.FadeIn(current_, heardVolume()); }
    void FadeOut() { fader_.FadeOut(current_, heardVolume(), false); }

    // These two end the fades under way, which would go on towards the old volume.
    void SetBaseVolume(float volume);
    void SetMute(bool mute);
    float volume() const { return volumeSource_ * baseVolume_; }

private:
    float heardVolume() const { return mute_ ? 0 : volume(); }
    void Start(Source source, bool crossFade);
    void ApplyVolume();

    SoundFader& fader_;
    Source current_, prepared_;
    std::deque<Source> queue_;
    std::vector<Source> leaving_;  // the latest last
    float volumeSource_ = 1;       // as authored; those that follow take the first one's
    float baseVolume_ = 1;         // the player's
    bool mute_ = false;
};
