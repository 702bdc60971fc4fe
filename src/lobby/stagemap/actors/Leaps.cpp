/*
 * Both leaps are tweens that write a position at each step. JumpActor moves its own object,
 * CharacterFall a model that it was given.
 */
#include "lobby/stagemap/actors/Leaps.h"

#include "engine/animation/Tweens.h"

void JumpActor::Jump(Ref<Object> target, float maxJumpHeight, float duration, engine::Ease lastJumpTween,
                     Action onEnd) {
    StopJump();
    const Vec3 from = object().position();
    const Vec3 to = target->position();
    const float peak = from.y + maxJumpHeight;
    // With a start at height 2, a jump height of 1 and a share of 0.25, outCubic(0.5) is 0.875, so
    // the object is at 2.875.
    const auto show = [=, this](float share) {
        const float height = share < 0.5f ? engine::Mix(from.y, peak, Eased(engine::Ease::outCubic, share * 2))
                                          : engine::Mix(peak, to.y, Eased(lastJumpTween, share * 2 - 1));
        object().SetPosition(engine::WithY(engine::Mix(from, to, share), height));
    };
    engine::Tweens::FromTo(this, 0.f, 1.f, duration, show).OnComplete(std::move(onEnd));
}

void JumpActor::StopJump() {
    engine::Tween::Stop(this);
}

void CharacterFall::Fall(Vec3 from, Vec3 to, float duration, Action onEnd) {
    constexpr float OutOfSight = 10000;
    character_->SetPosition(engine::WithY(character_->position(), OutOfSight));
    // It reads character_ at each step, so a model that is swapped in during a fall drops on in
    // place of the old one.
    const auto show = [this](Vec3 position) {
        if (character_) character_->SetPosition(position);
    };
    engine::Tweens::FromTo(this, from, to, duration, show)
        .SetEase(engine::Ease::outBounce)
        .OnComplete(std::move(onEnd));
}
