// The two ways in which things on the lobby's maps go through the air. Here are JumpActor and CharacterFall.
#pragma once

#include "Common.h"
#include "engine/animation/Ease.h"
#include "engine/object/Object.h"

/// Hops its object onto a target: evenly across, while it rises for half the time and comes down in the other.
class JumpActor : public Component {
public:
    /// Replaces a jump that is under way. `maxJumpHeight` is counted from where it starts.
    void Jump(Ref<Object> target, float maxJumpHeight, float duration, engine::Ease lastJumpTween, Action onEnd);
    void Jump(Ref<Object> target, float maxJumpHeight, float duration, Action onEnd) {
        Jump(target, maxJumpHeight, duration, engine::Ease::inBack, std::move(onEnd));
    }
    void StopJump();
};

/// Drops a model onto its place, where it bounces.
class CharacterFall : public Component {
public:
    void SetCharacter(Ref<Object> character) { character_ = character; }
    /// Between points of the world. The model is out of sight until the drop's first step.
    void Fall(Vec3 from, Vec3 to, float duration, Action onEnd);

private:
    Ref<Object> character_;
};
