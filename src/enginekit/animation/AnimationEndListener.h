// Plays a clip, or several in turn, and calls back at the end: panels go from act to act by it. Playing activates the
// object, and takes the template's own events off that clip, for this object's player only.
//
//     Zelkin.AnimationEndListener: {anim: ., clip: Show, onEndAction: Deactivate}
//
// Without a name the default clip is meant; an unknown one throws `std::out_of_range`. Without a callback, one that
// is still pending stays so.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "enginekit/tasks/Task.h"

#include <deque>
#include <set>

namespace Zelkin {

class AnimationEndListener : public Component {
public:
    NESTED_NAMED_ENUM(ActionPreset, None, Deactivate, Destroy);

    Ref<engine::ClipPlayer> targetAnimation() const { return anim_; }
    const std::string& targetClip() const { return clip_; }
    /// Of the default clip, in seconds.
    float duration() const { return anim_->state(anim_->defaultClip()).length(); }
    bool isPlaying() const { return anim_ && object().activeSelf() && anim_->isPlaying(); }

    // From the start; nothing without a player. Without a speed the clip keeps the one it has.
    void Play(Action onEnd = {}, std::optional<float> speed = {});
    void Play(const std::string& name, Action onEnd = {}, std::optional<float> speed = {});
    // After that many seconds of engine time, unless `Stop` or another start comes first.
    void Play(float delay, Action onEnd = {}, float speed = 1);
    void Play(float delay, const std::string& name, Action onEnd = {}, float speed = 1);

    // `onEnd` comes after the last clip; at once when there is none.
    void PlaySequence(const std::vector<std::string>& names, Action onEnd = {}, float speed = 1);
    void PlaySequence(float delay, const std::vector<std::string>& names, Action onEnd = {}, float speed = 1);

    // From a share of the clip's length.
    void Resume(float progress, Action onEnd = {}, float speed = 1);
    void Resume(float progress, const std::string& name, Action onEnd = {}, float speed = 1);

    /// Nothing that was waiting or pending comes any more.
    void Stop();
    void KillDelayCall();
    void KillSequence() { sequence_.clear(); }

    /// Calls the pending callback, then does the end action.
    void OnEnd();

    void OnDestroyed() override { KillDelayCall(); }

    static void Describe(auto& d) {
        d.Field("anim", &AnimationEndListener::anim_);
        d.Field("clip", &AnimationEndListener::clip_);
        d.Field("onEndAction", &AnimationEndListener::onEndAction);
        d.Operation("OnEnd", &AnimationEndListener::OnEnd);
    }

    ActionPreset onEndAction = ActionPreset::None;
    std::string lastPlayedClip;

private:
    std::string defaultClip() const { return anim_ ? anim_->defaultClip() : ""; }
    void Begin(const std::string& name, float progress, Action onEnd, std::optional<float> speed);
    void PlayNext(float delay, Action onEnd, float speed);
    void RemoveEventsFrom(engine::ClipState& state);
    void AddEndEventTo(engine::ClipState& state, Action onEnd);
    void OnClipArrived(const std::string& name);

    Ref<engine::ClipPlayer> anim_;
    std::string clip_;

    Action onEnd_;
    Task delayCall_;
    std::deque<std::string> sequence_;  // not begun yet
    std::set<std::string> endEvents_;   // the clips whose end calls `OnEnd`
};

}  // namespace Zelkin
