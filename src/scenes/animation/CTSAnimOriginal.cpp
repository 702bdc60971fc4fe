/*
 * Lets the engine run one clip at a time and looks at each tick whether it has stopped. The tick
 * also renews the clock and the speed, so a new speed takes effect there. While the player is
 * turned off, the tick moves the clip's time on by hand.
 */
#include "scenes/animation/CTSAnimOriginal.h"

engine::ClipState* CTSAnimOriginal::Play(const std::string& stateName) {
    if (!anim->Has(stateName)) return nullptr;
    anim->Stop();
    curState_ = &anim->state(stateName);
    curState_->time = 0;
    anim->Play(stateName);
    started = true;
    lastStateName = stateName;
    return curState_;
}

void CTSAnimOriginal::Stop(bool) {
    started = false;
    curState_ = nullptr;
    anim->Stop();
}

void CTSAnimOriginal::Stop(const std::string& stateName) {
    if (anim->Has(stateName)) Stop(false);
}

void CTSAnimOriginal::TurnOn() {
    if (std::exchange(turnOn_, true)) return;
    bool wasPlaying = anim->isPlaying();
    anim->SetEnabled(true);
    if (!wasPlaying) anim->Stop();  // being switched on may have started the default clip
}

void CTSAnimOriginal::TurnOff() {
    // Without a current clip the request is dropped, not remembered: `turnOn_` stays true, and a
    // clip played later is posed.
    if (!curState_ || !std::exchange(turnOn_, false)) return;
    anim->SetEnabled(false);
}

void CTSAnimOriginal::Tick(bool pauseFree) {
    anim->clock = CTSDeltaTimer::ClockOf(pauseFree);
    if (!started || !curState_) return;
    curState_->speed = originSpeed_;
    // This may stop the clip, so it comes before the check below, which then reports the end in
    // the same frame.
    if (!turnOn_ && IsPlaying()) PassUnseen(engine::Time::Delta(anim->clock) * originSpeed_);
    if (!IsPlaying()) OnEnd();
}

void CTSAnimOriginal::PassUnseen(float seconds) {
    engine::ClipState& state = *curState_;
    float time = state.time + seconds;
    bool repeats = state.wrap == engine::Wrap::loop || state.wrap == engine::Wrap::pingPong;
    // At 2.5 s, a looping clip of 2 s goes on at 0.5 s and one that plays once is held at 2 s. A
    // length of 0 takes the clamp as well.
    state.time =
        repeats && state.length() > 0 ? engine::Repeat(time, state.length()) : std::clamp(time, 0.f, state.length());
    // Only a clip that plays once can end here, and it can do so at either end, since a negative
    // speed takes it below 0.
    if (state.wrap != engine::Wrap::once || (time >= 0 && time < state.length())) return;
    anim->Sample();  // nothing else will give it its last pose
    anim->Stop();
}
