// Questions to an animator about a layer's focus state: the one being entered during a transition, else the present
// one. It is running while it loops or has not reached its end. Without an animator the answers are zero, false or
// empty, except from `HasParameter`.
#pragma once

#include "Common.h"
#include "engine/animation/Animator.h"

namespace Zelkin::AnimatorExtension {

using engine::Animator;

bool HasParameter(Ref<Animator> animator, std::string_view name);

engine::AnimatorStateInfo GetFocusStateInfo(Ref<Animator> animator, int layerIndex = 0);
std::vector<std::shared_ptr<const engine::Clip>> GetFocusClipInfo(Ref<Animator> animator, int layerIndex = 0);

bool IsPlaying(Ref<Animator> animator, int layerIndex = 0);
bool IsPlaying(Ref<Animator> animator, std::string_view stateName, int layerIndex = 0);
bool IsPlaying(Ref<Animator> animator, int fullPathHash, int layerIndex);

// Seconds.
float GetAnimatorStateLength(Ref<Animator> animator, int layerIndex = 0);
/// Of the animator's first clip.
float GetAnimationClipLengh(Ref<Animator> animator);
float GetAnimationClipLengh(Ref<Animator> animator, std::string_view clipName);

float GetNormalizedTime(Ref<Animator> animator, int layerIndex = 0);
/// 0 for any other state.
float GetNormalizedTime(Ref<Animator> animator, int fullPathHash, int layerIndex);
/// Seconds, with the earlier rounds of a loop.
float GetTime(Ref<Animator> animator, int layerIndex = 0);
/// Takes a normalised time, unlike `GetTime`.
void SetTime(Ref<Animator> animator, float time, int layerIndex = 0);

}  // namespace Zelkin::AnimatorExtension
