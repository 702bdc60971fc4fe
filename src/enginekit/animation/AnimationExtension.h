// Common questions and commands to a clip player, or to that of an end listener. Without a name the default clip is
// meant.
#pragma once

#include "enginekit/animation/AnimationEndListener.h"

namespace Zelkin {
namespace AnimationExtension {

using engine::ClipPlayer;

/// In the player's order; none without a player.
std::vector<std::string> GetAnimationNames(Ref<ClipPlayer> anim);

/// From 0 to 1, within the present round.
float GetProgress(Ref<ClipPlayer> anim, std::string_view name);
float GetProgress(Ref<ClipPlayer> anim);
float GetProgress(const AnimationEndListener& listener, std::string_view name);
float GetProgress(const AnimationEndListener& listener);

// These do nothing without the player or the clip.
void SetSpeed(Ref<ClipPlayer> anim, std::string_view name, float speed);
void SetSpeed(const AnimationEndListener& listener, std::string_view name, float speed);
/// Of every clip.
void SetSpeed(Ref<ClipPlayer> anim, float speed);
/// Of the listener's `targetClip`.
void SetSpeed(const AnimationEndListener& listener, float speed);

/// Stops the player and leaves the clip ready to play on from that second, at speed 1.
void Stop(Ref<ClipPlayer> anim, std::string_view name, float time);
void Stop(Ref<ClipPlayer> anim, float time);

void NormalPlay(Ref<ClipPlayer> anim, std::string_view name);
void NormalPlay(Ref<ClipPlayer> anim);
/// Backwards from the end.
void ReversePlay(Ref<ClipPlayer> anim, std::string_view name);
void ReversePlay(Ref<ClipPlayer> anim);

}  // namespace AnimationExtension

namespace AnimationUtil {

/// Nothing for an empty name.
inline void Play(Ref<engine::ClipPlayer> anim, std::string_view name) {
    if (!name.empty()) anim->Play(name);
}

}  // namespace AnimationUtil
}  // namespace Zelkin
