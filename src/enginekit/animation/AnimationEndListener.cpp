/*
 * Plays clips and reports their end. Starts lead to Begin, at once or through a delayed call that
 * a newer start, Stop or destruction cancels. Begin notes the clip in endEvents_ and listens to
 * the player, whose reports come back through OnClipArrived to OnEnd. A sequence is a chain in
 * which the callback of each clip is PlayNext for the rest.
 */
#include "enginekit/animation/AnimationEndListener.h"

#include "enginekit/objects/SceneObjectExtension.h"
#include "enginekit/tasks/TaskUtil.h"

namespace Zelkin {

void AnimationEndListener::Play(Action onEnd, std::optional<float> speed) {
    Play(defaultClip(), std::move(onEnd), speed);
}

void AnimationEndListener::Play(const std::string& name, Action onEnd, std::optional<float> speed) {
    KillDelayCall();
    if (isAlive() && anim_) Begin(name, 0, std::move(onEnd), speed);
}

void AnimationEndListener::Play(float delay, Action onEnd, float speed) {
    Play(delay, defaultClip(), std::move(onEnd), speed);
}

void AnimationEndListener::Play(float delay, const std::string& name, Action onEnd, float speed) {
    if (delay <= 0) return Play(name, std::move(onEnd), speed);
    KillDelayCall();
    // The lambda copies the name and the callback, since the caller's arguments are gone when the
    // delay is over.
    delayCall_ = TaskUtil::DelayCall(delay, {this, [=, this] { Play(name, onEnd, speed); }});
}

void AnimationEndListener::PlaySequence(const std::vector<std::string>& names, Action onEnd, float speed) {
    PlaySequence(0, names, std::move(onEnd), speed);
}

void AnimationEndListener::PlaySequence(float delay, const std::vector<std::string>& names, Action onEnd, float speed) {
    // Replaces what was left of an earlier sequence.
    sequence_.assign(names.begin(), names.end());
    PlayNext(delay, std::move(onEnd), speed);
}

void AnimationEndListener::Resume(float progress, Action onEnd, float speed) {
    Resume(progress, defaultClip(), std::move(onEnd), speed);
}

void AnimationEndListener::Resume(float progress, const std::string& name, Action onEnd, float speed) {
    KillDelayCall();
    Begin(name, progress, std::move(onEnd), speed);
}

void AnimationEndListener::Stop() {
    KillDelayCall();
    KillSequence();
    onEnd_ = {};
    if (!anim_) return;
    if (anim_->Has(clip_)) RemoveEventsFrom(anim_->state(clip_));
    anim_->Stop();
}

void AnimationEndListener::KillDelayCall() {
    std::exchange(delayCall_, {}).Stop();
}

void AnimationEndListener::OnEnd() {
    // Emptied before the call, so that a callback which starts another clip can store a new one
    // without losing it. The callback may also destroy the object, hence the check that follows.
    std::exchange(onEnd_, {})();
    if (!isAlive()) return;
    if (onEndAction == ActionPreset::Destroy) object().Destroy();
    if (onEndAction == ActionPreset::Deactivate) SceneObjectExtension::ToggleActive(object(), false);
}

void AnimationEndListener::Begin(const std::string& name, float progress, Action onEnd, std::optional<float> speed) {
    SceneObjectExtension::ToggleActive(object(), true);
    // Looked up before the callback is stored: an unknown name throws here and leaves the pending
    // one alone.
    engine::ClipState& state = anim_->state(name);
    AddEndEventTo(state, std::move(onEnd));
    anim_->Stop();  // a new run, also of the clip that is playing
    state.SetNormalizedTime(progress);
    // The speed stays on the clip: after a run at 2, a start without a speed also runs at 2.
    state.speed = speed.value_or(state.speed);
    anim_->Play(name);
    lastPlayedClip = name;
}

void AnimationEndListener::PlayNext(float delay, Action onEnd, float speed) {
    if (sequence_.empty()) return onEnd();
    std::string name = std::move(sequence_.front());
    sequence_.pop_front();
    // The delay holds for the first clip only. With A and B, the end of A plays B at once, and the
    // end of B finds the queue empty and calls onEnd.
    Play(
        delay, name, [=, this] { PlayNext(0, onEnd, speed); }, speed);
}

void AnimationEndListener::RemoveEventsFrom(engine::ClipState& state) {
    state.events.clear();
    endEvents_.erase(state.name());
}

// The player's own reports serve as the event: they also come at the end of a backward run, and from another object.
void AnimationEndListener::AddEndEventTo(engine::ClipState& state, Action onEnd) {
    RemoveEventsFrom(state);
    // With no callback and no end action the clip is not noted, so its end does not reach OnEnd.
    if (!onEnd && onEndAction == ActionPreset::None) return;
    endEvents_.insert(state.name());
    anim_->onEnded.Add({this, &AnimationEndListener::OnClipArrived});
    anim_->onLap.Add({this, &AnimationEndListener::OnClipArrived});
    if (onEnd) onEnd_ = std::move(onEnd);
}

void AnimationEndListener::OnClipArrived(const std::string& name) {
    // The name stays in the set, so a looping clip comes here on each lap; the callback is used up
    // by the first.
    if (endEvents_.contains(name)) OnEnd();
}

}  // namespace Zelkin
