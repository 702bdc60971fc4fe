// Plays one of its clips at a time on its object and those below. Deactivating the object stops the clip; switching
// only the player off holds it where it is. Naming a clip that it lacks throws `std::out_of_range`.
#pragma once

#include "engine/animation/Poser.h"
#include "engine/time/Time.h"

#include <optional>
#include <span>

namespace engine {

/// One player's own dealings with a clip. All of it may be set, before `Play` or during it.
struct ClipState {
    const std::string& name() const { return clip->name; }
    float length() const { return clip->length; }
    float normalizedTime() const { return length() > 0 ? time / length() : 0; }
    void SetNormalizedTime(float share) { time = share * length(); }

    std::shared_ptr<const Clip> clip;
    float time = 0;   // seconds, from 0 to the length; back at 0 when the clip has stopped
    float speed = 1;  // below 0 it runs backwards and ends at time 0; at 0 it stands, but counts as playing
    int laps = 0;     // how often a loop has come round, or a ping-pong turned, in this run
    Wrap wrap = Wrap::once;
    std::vector<ClipEvent> events;
};

class ClipPlayer : public Component {
public:
    /// In the template's order.
    std::span<ClipState> states() { return states_.list; }
    ClipState& state(std::string_view name);
    bool Has(std::string_view name) const;
    /// The first, unless the template names another; empty without clips.
    std::string defaultClip() const;

    /// From the time and at the speed that its state has. A clip that is playing already just goes on.
    void Play(std::string_view name);
    void Play();
    /// Like `Play`, but glides there from the present pose. What only the old clip moved returns to rest.
    void CrossFade(std::string_view name, float seconds = 0.3f);
    /// Rewinds and leaves the pose as it is. No end is reported.
    void Stop();
    void Stop(std::string_view name);

    /// Null when none is.
    const ClipState* playing() const { return playing_; }
    bool isPlaying() const { return playing_; }
    bool isFading() const { return fade_.has_value(); }
    bool IsPlaying(std::string_view name) const { return playing_ && playing_->name() == name; }

    /// Takes the playing clip's pose now, instead of later in the frame.
    void Sample();
    /// Sets the clip's time and takes that pose now, whether it is playing or not. No events are called.
    void SampleAt(std::string_view name, float time);

    /// The loop's call, once a frame.
    static void AdvanceAll();

    void OnEnabled() override;
    void OnDisabled() override;

    bool playOnEnable = true;  // the default clip, unless another is playing
    Clock clock = Clock::engine;
    /// With the clip's name, once a run: after the last pose and the last event. Looping clips have no end.
    Listeners<const std::string&> onEnded;
    /// The same for those, at each of their `laps`.
    Listeners<const std::string&> onLap;

    static void Describe(auto& d) {
        d.Field("clips", &ClipPlayer::states_);
        d.Field("defaultClip", &ClipPlayer::defaultClip_);
        d.Field("playOnEnable", &ClipPlayer::playOnEnable);
        d.Field("clock", &ClipPlayer::clock);
    }

private:
    struct States {
        void ReadFrom(const Node& node, const Reading&);

        std::vector<ClipState> list;
    };

    struct Fade {
        std::vector<const Clip*> from;  // several, when one fade has cut another short
        float seconds = 0;
        float elapsed = 0;
    };

    void Advance(float seconds);
    float NextStop(const ClipState& state, float edge) const;
    void Arrive(ClipState& state, float time, bool atEdge);

    States states_;
    std::string defaultClip_;

    Poser poser_;
    ClipState* playing_ = nullptr;
    std::optional<float> reached_;  // the time up to which events have been called
    bool returning_ = false;        // on the way back of a ping-pong
    std::optional<Fade> fade_;
    unsigned run_ = 0;  // changes whenever the game starts or stops a clip
    bool listed_ = false;
};

}  // namespace engine
