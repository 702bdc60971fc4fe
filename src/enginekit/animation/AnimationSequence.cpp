/*
 * Starts several players together and waits for one of them. Play first stops the former run, then
 * keeps the items that have a clip, hangs the callback on the player that will end last, and
 * starts each item now or after its delay. Delayed calls and listeners are kept by player id, so
 * that Stop can take back both.
 */
#include "enginekit/animation/AnimationSequence.h"

#include "enginekit/objects/SceneObjectExtension.h"
#include "enginekit/tasks/TaskUtil.h"

namespace Zelkin {
namespace {

void WakeAndPlay(AnimationSequence::Player anim) {
    SceneObjectExtension::ToggleActive(anim->object(), true);
    anim->Play();
}

}  // namespace

float AnimationSequence::duration() const {
    float longest = 0;
    for (const SequenceItem& item : items) longest = std::max(longest, item.duration());
    return longest;
}

bool AnimationSequence::isPlaying() const {
    return std::ranges::any_of(items, [](const SequenceItem& item) { return item.anim && item.anim->isPlaying(); });
}

void AnimationSequence::Play(Action onEnd) {
    Stop();
    std::vector<SequenceItem> playable = items;
    std::erase_if(playable, std::not_fn(&SequenceItem::hasClip));
    // With nothing to play, onEnd is not called.
    if (playable.empty()) return;

    // Length and delay count together: 2 seconds at once lose to 1.5 seconds after 0.8, which end
    // at 2.3. Among equals the first item is taken.
    AddEvent(std::ranges::max_element(playable, {}, &SequenceItem::duration)->anim, std::move(onEnd));
    for (const SequenceItem& item : playable) {
        item.anim->state(item.anim->defaultClip()).time = 0;
        item.delay > 0 ? AddDelayPlay(item.anim, item.delay) : WakeAndPlay(item.anim);
    }
}

void AnimationSequence::Stop() {
    for (const SequenceItem& item : items) {
        if (!item.hasClip()) continue;
        RemoveDelayPlay(item.anim);
        RemoveEvent(item.anim);
        item.anim->Stop();
    }
}

void AnimationSequence::OnAnimationEvent(Player anim) {
    const auto found = events_.find(anim.id());
    if (found == events_.end()) return;
    // A copy, because RemoveEvent destroys the entry that holds the callback.
    const Action onEvent = found->second.onEvent;
    RemoveEvent(anim);  // first, since the callback may play the sequence again
    onEvent();
}

void AnimationSequence::OnFirstFrame() {
    if (autoPlay) Play();
}

// The player's own reports serve as the event: they also come at the end of a backward run, and from another object.
void AnimationSequence::AddEvent(Player anim, Action onEvent) {
    if (!onEvent) return;
    const auto onArrived = [this, anim](const std::string& clip) {
        if (clip == anim->defaultClip()) OnAnimationEvent(anim);
    };
    // The listener is stored so that RemoveEvent can hand the same delegate back to the player.
    const EndEvent& event = events_[anim.id()] = {std::move(onEvent), {this, onArrived}};
    anim->onEnded.Add(event.listener);
    anim->onLap.Add(event.listener);
}

void AnimationSequence::RemoveEvent(Player anim) {
    anim->state(anim->defaultClip()).events.clear();
    // Extracting takes the entry out of the map but keeps its listener alive for the two removals
    // below. A second call finds nothing and returns.
    const auto removed = events_.extract(anim.id());
    if (!removed) return;
    anim->onEnded.Remove(removed.mapped().listener);
    anim->onLap.Remove(removed.mapped().listener);
}

void AnimationSequence::AddDelayPlay(Player anim, float delay) {
    // One player may stand in several items, so a multimap keeps a task for each; RemoveDelayPlay
    // takes them out one by one until none is left.
    delays_.emplace(anim.id(), TaskUtil::DelayCall(delay, {anim.get(), [anim] { WakeAndPlay(anim); }}));
    anim->Stop();
}

void AnimationSequence::RemoveDelayPlay(Player anim) {
    while (const auto removed = delays_.extract(anim.id())) removed.mapped().Stop();
}

}  // namespace Zelkin
