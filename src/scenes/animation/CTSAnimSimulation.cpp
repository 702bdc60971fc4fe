/*
 * Counts the time of each clip itself and poses the clip by its share of the duration, while the
 * engine's own speed for it is held at 0. Play opens a pass and lists the clip; Tick moves the
 * listed passes on, fires events that are due and drops passes that are over. A duration of 0
 * marks a pass that is not playing. The end is reported when the list has run empty, so clips that
 * run side by side have one end between them.
 */
#include "scenes/animation/CTSAnimSimulation.h"

void CTSAnimSimulation::CTSAnimationEvent::Fire(Object& listener) {
    // The index moves on before anything is sent, so a listener that restarts the clip leaves it
    // at 0. An event with an empty string and a negative number is passed over without sending.
    const AniEventListenerBase::AnimEventData& data = datas[idx++];
    if (!data.stringParam.empty()) {
        listener.Send(data.eventName, data.stringParam);
    } else if (data.intParam >= 0) {
        listener.Send(data.eventName, data.intParam);
    }
}

void CTSAnimSimulation::InitAnimationEvents(Object& owner) {
    Ref<AniEventListenerBase> listener = owner.Get<AniEventListenerBase>();
    if (!listener) return;
    for (const AniEventListenerBase::AnimEventData& data : listener->animEventDataList) {
        // Sorted by insertion: "a millisecond or more later" is no strict order.
        auto& datas = passes_[data.clipName].events.datas;
        // An event at 0.1 s goes in front of one at 0.2 s. Between 0.2004 s and 0.2 s the
        // difference rounds to 0 ms, so they stay in the order in which they were listed.
        auto place = datas.end();
        while (place != datas.begin() && engine::RoundToInt((place[-1].time - data.time) * 1000) > 0) --place;
        datas.insert(place, data);
    }
}

engine::ClipState* CTSAnimSimulation::Play(const std::string& stateName) {
    if (!anim->Has(stateName)) return nullptr;
    // Sets the duration of an earlier pass to 0, which makes CheckPlaying take it off the list.
    // Without this the clip could be listed twice and would advance twice a tick.
    Stop(stateName);
    anim->Play(stateName);
    engine::ClipState& state = ResetState(anim->state(stateName));
    passes_[stateName].duration = state.length() * speedF_;
    playList_.push_back(stateName);
    started = true;
    lastStateName = stateName;
    return &state;
}

void CTSAnimSimulation::Stop(bool clearList) {
    anim->Stop();
    for (const std::string& name : playList_) Rewind(name);
    // Names that stay listed have a duration of 0 by now, so Advance skips them and the next
    // CheckPlaying removes them.
    if (clearList) playList_.clear();
    started = false;
}

void CTSAnimSimulation::Stop(const std::string& stateName) {
    if (anim->Has(stateName)) {
        anim->Stop(stateName);
        Rewind(stateName);
    }
    CheckPlaying();
}

void CTSAnimSimulation::SetSpeed(float speed) {
    int hundredths = engine::RoundToInt(speed * 100);
    // Refuses 0 and negative speeds ahead of the division below. After a speed of 1, 1.004 still
    // rounds to 100 hundredths and counts as no change.
    if (!(speed > 0) || hundredths == speedN_) return;
    speedN_ = hundredths;
    float before = std::exchange(speedF_, 1 / speed);
    for (const std::string& name : playList_) {
        Pass& pass = passes_[name];
        if (pass.duration == 0) continue;
        // Both values are scaled alike. From speed 1 to 2, a clip of 4 s that is 1 s in becomes
        // one of 2 s that is 0.5 s in, still a quarter of the way.
        pass.elapsed *= speedF_ / before;
        pass.duration = anim->state(name).length() * speedF_;
    }
}

bool CTSAnimSimulation::IsPlaying(const std::string& stateName) const {
    auto found = passes_.find(stateName);
    return found != passes_.end() && found->second.elapsed < found->second.duration;
}

bool CTSAnimSimulation::IsPlaying() const {
    // Asks only about the clip started last; others that still run beside it do not count.
    auto found = passes_.find(lastStateName);
    return found != passes_.end() && found->second.duration > 0 && found->second.elapsed <= found->second.duration;
}

void CTSAnimSimulation::Tick(bool pauseFree) {
    if (!started) return;
    float seconds = engine::Time::Delta(CTSDeltaTimer::ClockOf(pauseFree));
    // Goes through a copy, because an event may start or stop clips and so change the list. A clip
    // newly listed that way waits for the next tick.
    for (const std::string& name : std::vector(playList_)) {
        Advance(name, seconds);
        if (!anim || !started) return;  // an event has destroyed the owner, or stopped everything
    }
    CheckPlaying();
    if (!started) OnEnd();
}

engine::ClipState& CTSAnimSimulation::ResetState(engine::ClipState& state) const {
    if (autoResetState) state.time = 0;
    state.speed = 0;
    return state;
}

void CTSAnimSimulation::Rewind(const std::string& stateName) {
    Pass& pass = passes_[stateName];
    pass.elapsed = pass.duration = 0;
    pass.events.Reset();
    ResetState(anim->state(stateName));
}

void CTSAnimSimulation::Advance(const std::string& stateName, float seconds) {
    Pass& pass = passes_[stateName];
    if (pass.duration == 0) return;
    pass.elapsed += seconds;
    if (pass.events.CanFireEvent(pass.elapsed, speedF_)) pass.events.Fire(anim->object());
    if (!anim) return;

    engine::ClipState& state = anim->state(stateName);
    bool isOver = pass.elapsed >= pass.duration;
    bool loops = state.wrap == engine::Wrap::loop;
    if (isOver) pass.events.Reset();
    // A loop keeps what is left over: with a duration of 2 s, 2.1 s goes on at 0.1 s.
    if (isOver && loops) pass.elapsed -= pass.duration;
    state.SetNormalizedTime(engine::Clamp01(pass.elapsed / pass.duration));
    // Cleared last, since the pose above still divides by it. The 0 then tells CheckPlaying to
    // drop the clip.
    if (isOver && !loops) pass.duration = 0;
}

void CTSAnimSimulation::CheckPlaying() {
    std::erase_if(playList_, [this](const std::string& name) {
        bool hasEnded = passes_[name].duration == 0;
        if (hasEnded) ResetState(anim->state(name));
        return hasEnded;
    });
    if (playList_.empty()) started = false;
}
