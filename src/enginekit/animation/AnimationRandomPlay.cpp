/*
 * Repeats one clip with random pauses. TakeOver sets the clip to play once, so each run ends and
 * the player's report reaches OnEnd, which starts the way back or plans the next run. HandBack
 * undoes this when the component is disabled or destroyed.
 */
#include "enginekit/animation/AnimationRandomPlay.h"

#include "core/numbers/MathUtil.h"
#include "enginekit/tasks/TaskUtil.h"

namespace Zelkin {

void AnimationRandomPlay::Play() {
    KillDelayCall();
    if (startDelayRangeMin > 0 || startDelayRangeMax > 0) return PlayAfter(startDelayRangeMin, startDelayRangeMax);
    anim->Play();
}

void AnimationRandomPlay::OnEnd() {
    KillDelayCall();
    // For a ping-pong clip the first end turns 1 into -1 and plays back from the clip's length;
    // the second turns it to 1 again and pauses.
    if (wrapMode_ == engine::Wrap::pingPong) SetDirection(-direction_);
    if (direction_ > 0) return PlayAfter(delayRangeMin, delayRangeMax);
    state().time = state().length();
    anim->Play();
}

void AnimationRandomPlay::KillDelayCall() {
    std::exchange(delayCall_, {}).Stop();
}

void AnimationRandomPlay::OnCreated() {
    // Must be read before TakeOver writes `once` to the clip, or a ping-pong would be forgotten.
    wrapMode_ = state().wrap == engine::Wrap::clampForever ? engine::Wrap::once : state().wrap;
}

// Called on enabling and again at the first frame; AddEndEvent drops the earlier listener and
// delay, so nothing is doubled.
void AnimationRandomPlay::TakeOver() {
    AddEndEvent();
    state().wrap = engine::Wrap::once;
    if (autoStart) Play();
}

void AnimationRandomPlay::HandBack() {
    KillDelayCall();
    if (!anim) return;
    RemoveEndEvent();
    state().wrap = wrapMode_;
    if (direction_ < 0) SetDirection(1);  // or the next cycle would begin with its way back
}

void AnimationRandomPlay::AddEndEvent() {
    KillDelayCall();
    RemoveEndEvent();
    anim->onEnded.Add({this, &AnimationRandomPlay::OnClipEnded});
}

void AnimationRandomPlay::RemoveEndEvent() {
    state().events.clear();
    anim->onEnded.Remove({this, &AnimationRandomPlay::OnClipEnded});
}

void AnimationRandomPlay::OnClipEnded(const std::string& name) {
    // The player reports its other clips here too.
    if (name == state().name()) OnEnd();
}

void AnimationRandomPlay::PlayAfter(float minDelay, float maxDelay) {
    const float delay = MathUtil::RandomRangeFloat(minDelay, maxDelay);
    // The call holds the player, not this component, so HandBack has to cancel it.
    delayCall_ = TaskUtil::DelayCall(delay, {anim.get(), [player = anim] { player->Play(); }});
}

void AnimationRandomPlay::SetDirection(int direction) {
    direction_ = direction;
    state().speed = static_cast<float>(direction);
}

}  // namespace Zelkin
