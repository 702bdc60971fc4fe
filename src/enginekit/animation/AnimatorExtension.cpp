#include "enginekit/animation/AnimatorExtension.h"

namespace Zelkin::AnimatorExtension {

using engine::AnimatorStateInfo;

bool HasParameter(Ref<Animator> animator, std::string_view name) {
    return std::ranges::count(animator->parameters, name) > 0;
}

AnimatorStateInfo GetFocusStateInfo(Ref<Animator> animator, int layerIndex) {
    if (!animator) return {};
    return animator->IsInTransition(layerIndex) ? animator->NextState(layerIndex) : animator->CurrentState(layerIndex);
}

std::vector<std::shared_ptr<const engine::Clip>> GetFocusClipInfo(Ref<Animator> animator, int layerIndex) {
    if (auto clip = GetFocusStateInfo(animator, layerIndex).clip) return {clip};
    return {};
}

bool IsPlaying(Ref<Animator> animator, int layerIndex) {
    AnimatorStateInfo state = GetFocusStateInfo(animator, layerIndex);
    return state.clip && (state.loop || state.normalizedTime < 1);
}

bool IsPlaying(Ref<Animator> animator, std::string_view stateName, int layerIndex) {
    if (!animator || stateName.empty()) return false;
    std::string fullName = fmt::format("{}.{}", animator->layer(layerIndex).name, stateName);
    return IsPlaying(animator, Animator::Hash(fullName), layerIndex);
}

bool IsPlaying(Ref<Animator> animator, int fullPathHash, int layerIndex) {
    return GetFocusStateInfo(animator, layerIndex).fullPathHash == fullPathHash && IsPlaying(animator, layerIndex);
}

float GetAnimatorStateLength(Ref<Animator> animator, int layerIndex) {
    return GetFocusStateInfo(animator, layerIndex).length;
}

float GetAnimationClipLengh(Ref<Animator> animator) {
    if (!animator) return 0;
    auto clips = animator->clips();
    return clips.empty() ? 0 : clips.front()->length;
}

float GetAnimationClipLengh(Ref<Animator> animator, std::string_view clipName) {
    if (!animator) return 0;
    auto clips = animator->clips();
    auto found = std::ranges::find(clips, clipName, &engine::Clip::name);
    return found == clips.end() ? 0 : (*found)->length;
}

float GetNormalizedTime(Ref<Animator> animator, int layerIndex) {
    return GetFocusStateInfo(animator, layerIndex).normalizedTime;
}

float GetNormalizedTime(Ref<Animator> animator, int fullPathHash, int layerIndex) {
    AnimatorStateInfo state = GetFocusStateInfo(animator, layerIndex);
    return state.fullPathHash == fullPathHash ? state.normalizedTime : 0;
}

float GetTime(Ref<Animator> animator, int layerIndex) {
    AnimatorStateInfo state = GetFocusStateInfo(animator, layerIndex);
    return state.length * state.normalizedTime;
}

void SetTime(Ref<Animator> animator, float time, int layerIndex) {
    if (auto clip = GetFocusStateInfo(animator, layerIndex).clip) animator->Play(clip->name, layerIndex, time);
}

}  // namespace Zelkin::AnimatorExtension
