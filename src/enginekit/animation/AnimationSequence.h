// Starts the default clips of several players together, each after its own delay, and calls back when the longest has
// ended. Playing activates their objects, and takes the template's own events off those clips, for these players only.
//
//     Zelkin.AnimationSequence: {items: [{anim: Title}, {anim: Stars, delay: 0.8}]}
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "enginekit/tasks/Task.h"

#include <map>

namespace Zelkin {

NAMED_ENUM(AnimationSequenceEventType, Start, AtTime, Interval, Finish);
NAMED_ENUM(AnimationSequenceEventAction, Handle, Sound);

struct SequenceItem {
    bool hasClip() const { return anim && anim->Has(anim->defaultClip()); }
    /// Seconds, with the delay.
    float duration() const { return delay + (hasClip() ? anim->state(anim->defaultClip()).length() : 0); }

    static void Describe(auto& d) {
        d.Field("anim", &SequenceItem::anim);
        d.Field("delay", &SequenceItem::delay);
        d.Field("eventType", &SequenceItem::eventType);
        d.Field("eventAction", &SequenceItem::eventAction);
        d.Field("eventName", &SequenceItem::eventName);
        d.Field("eventSound", &SequenceItem::eventSound);
        d.Field("eventInterval", &SequenceItem::eventInterval);
        d.Field("eventAtTime", &SequenceItem::eventAtTime);
    }

    Ref<engine::ClipPlayer> anim;
    float delay = 0;  // seconds of engine time

    // Only kept for the authors.
    AnimationSequenceEventType eventType = AnimationSequenceEventType::Start;
    AnimationSequenceEventAction eventAction = AnimationSequenceEventAction::Handle;
    std::string eventName, eventSound;
    float eventInterval = 0, eventAtTime = 0;
};

class AnimationSequence : public Component {
public:
    using Player = Ref<engine::ClipPlayer>;

    /// Of the longest item.
    float duration() const;
    /// Not while all are waiting for their delays.
    bool isPlaying() const;

    /// All from the start. Items without a clip are passed over; a looping clip ends with its first lap.
    void Play(Action onEnd = {});
    /// Nothing that was waiting or pending comes any more. Destroying the sequence does not hold back its delayed
    /// items.
    void Stop();

    /// That player's clip has ended.
    void OnAnimationEvent(Player anim);

    void OnFirstFrame() override;

    static void Describe(auto& d) {
        d.Field("autoPlay", &AnimationSequence::autoPlay);
        d.Field("items", &AnimationSequence::items);
        d.Operation("OnAnimationEvent", &AnimationSequence::OnAnimationEvent);
    }

    bool autoPlay = true;
    std::vector<SequenceItem> items;

private:
    struct EndEvent {
        Action onEvent;
        Delegate<void(const std::string&)> listener;  // at the player
    };

    void AddEvent(Player anim, Action onEvent);
    void RemoveEvent(Player anim);
    void AddDelayPlay(Player anim, float delay);
    void RemoveDelayPlay(Player anim);

    // By player, since the copies of a template share one clip.
    std::multimap<engine::Id, Task> delays_;
    std::map<engine::Id, EndEvent> events_;
};

}  // namespace Zelkin
