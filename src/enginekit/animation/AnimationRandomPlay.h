// Plays a player's default clip again and again with random pauses: a blink, a glint. A ping-pong clip goes there and
// back before each pause. It takes the template's own events off the clip, for this player only.
//
//     Zelkin.AnimationRandomPlay: {anim: ., startDelayRangeMax: 3}  # beside a ClipPlayer with playOnEnable: false
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "enginekit/tasks/Task.h"

namespace Zelkin {

class AnimationRandomPlay : public Component {
public:
    /// Begins the cycle, after the start delay.
    void Play();
    /// A run of the clip has ended, forwards or backwards.
    void OnEnd();
    void KillDelayCall();

    void OnCreated() override;
    void OnEnabled() override { TakeOver(); }
    void OnFirstFrame() override { TakeOver(); }
    void OnDisabled() override { HandBack(); }
    void OnDestroyed() override { HandBack(); }

    static void Describe(auto& d) {
        d.Field("anim", &AnimationRandomPlay::anim);
        d.Field("clip", &AnimationRandomPlay::clip);
        d.Field("autoStart", &AnimationRandomPlay::autoStart);
        d.Field("startDelayRangeMin", &AnimationRandomPlay::startDelayRangeMin);
        d.Field("startDelayRangeMax", &AnimationRandomPlay::startDelayRangeMax);
        d.Field("delayRangeMin", &AnimationRandomPlay::delayRangeMin);
        d.Field("delayRangeMax", &AnimationRandomPlay::delayRangeMax);
        d.Operation("OnEnd", &AnimationRandomPlay::OnEnd);
    }

    Ref<engine::ClipPlayer> anim;
    std::string clip;  // whose end is waited for; the default one when empty
    bool autoStart = true;
    // Seconds of engine time.
    float startDelayRangeMin = 0, startDelayRangeMax = 0;
    float delayRangeMin = 2, delayRangeMax = 5;

private:
    engine::ClipState& state() const { return anim->state(clip.empty() ? anim->defaultClip() : clip); }
    void TakeOver();
    void HandBack();
    void AddEndEvent();
    void RemoveEndEvent();
    void OnClipEnded(const std::string& name);
    void PlayAfter(float minDelay, float maxDelay);
    void SetDirection(int direction);

    engine::Wrap wrapMode_ = engine::Wrap::once;  // the clip's own; while this component runs, it plays once
    int direction_ = 1;
    Task delayCall_;
};

}  // namespace Zelkin
