/*
 * Gives short commands to a clip player. Overloads without a name mostly fill in the player's
 * default clip, and those with a listener pass on its player. The playing commands stop the
 * player, set the clip's speed and time, and then play.
 */
#include "enginekit/animation/AnimationExtension.h"

#include <cmath>

namespace Zelkin::AnimationExtension {
namespace {

// Both are written because they stay on the clip: after ReversePlay the speed would otherwise
// still be -1.
void Cue(engine::ClipState& state, float speed, float time) {
    state.speed = speed;
    state.time = time;
}

}  // namespace

std::vector<std::string> GetAnimationNames(Ref<ClipPlayer> anim) {
    std::vector<std::string> names;
    if (anim) std::ranges::transform(anim->states(), std::back_inserter(names), &engine::ClipState::name);
    return names;
}

float GetProgress(Ref<ClipPlayer> anim, std::string_view name) {
    const engine::ClipState& state = anim->state(name);
    float share = state.normalizedTime();
    // A share of 2.25 gives 0.25. Exactly 1 stays 1, so a clip at its end does not fall back to 0,
    // and a negative share gives 0.
    return engine::Clamp01(share > 1 ? std::fmod(share, 1.f) : share);
}

float GetProgress(Ref<ClipPlayer> anim) {
    return GetProgress(anim, anim->defaultClip());
}

float GetProgress(const AnimationEndListener& listener, std::string_view name) {
    return GetProgress(listener.targetAnimation(), name);
}

float GetProgress(const AnimationEndListener& listener) {
    return GetProgress(listener.targetAnimation());
}

void SetSpeed(Ref<ClipPlayer> anim, std::string_view name, float speed) {
    if (anim && anim->Has(name)) anim->state(name).speed = speed;
}

void SetSpeed(const AnimationEndListener& listener, std::string_view name, float speed) {
    SetSpeed(listener.targetAnimation(), name, speed);
}

void SetSpeed(Ref<ClipPlayer> anim, float speed) {
    if (!anim) return;
    for (engine::ClipState& state : anim->states()) state.speed = speed;
}

void SetSpeed(const AnimationEndListener& listener, float speed) {
    // Goes by the listener's own clip field, which need not name the player's default clip.
    SetSpeed(listener, listener.targetClip(), speed);
}

void Stop(Ref<ClipPlayer> anim, std::string_view name, float time) {
    anim->Stop();
    // Comes after the stop, so that this time stands whatever stopping does to the clip.
    Cue(anim->state(name), 1, time);
}

void Stop(Ref<ClipPlayer> anim, float time) {
    Stop(anim, anim->defaultClip(), time);
}

void NormalPlay(Ref<ClipPlayer> anim, std::string_view name) {
    Stop(anim, name, 0);
    anim->Play(name);
}

void NormalPlay(Ref<ClipPlayer> anim) {
    NormalPlay(anim, anim->defaultClip());
}

void ReversePlay(Ref<ClipPlayer> anim, std::string_view name) {
    // Looked up before the stop, so an unknown name throws while the player is still untouched.
    engine::ClipState& state = anim->state(name);
    anim->Stop();
    // A clip of 2 seconds starts at 2 and runs down to 0.
    Cue(state, -1, state.length());
    anim->Play(name);
}

void ReversePlay(Ref<ClipPlayer> anim) {
    ReversePlay(anim, anim->defaultClip());
}

}  // namespace Zelkin::AnimationExtension
