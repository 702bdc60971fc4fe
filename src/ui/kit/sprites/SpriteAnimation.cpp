/*
 * Draws frames into a sprite renderer, and replays one such animation: each pass that completes
 * hides it if wanted and plans the next `Play`.
 */
#include "ui/kit/sprites/SpriteAnimation.h"

#include "ui/kit/sprites/SpriteObject.h"

namespace Zelkin {

void SpriteAnimation::Reset() {
    FramePlayer::Reset();
    Stop();
}

void SpriteAnimation::Dispose() {
    // Found before `sprTarget` is cleared, since the way to the owner leads through it.
    const Ref<SpriteObject> owner = sprTarget ? sprTarget->object().Get<SpriteObject>() : nullptr;
    onComplete.Clear();
    sprTarget = nullptr;
    ready_ = hasAnimation = false;
    owner ? owner->Dispose() : object().DestroyNow();
}

void SpriteAnimation::ShowFrame(int frame) {
    if (hasSprite && sprTarget) sprTarget->sprite = frames[frame].frame;
}

void SpriteAnimationRandomPlay::Play() {
    KillDelayCall();
    if (!anim) return;
    if (disableOnEnd) anim->Show();
    anim->Play();
}

void SpriteAnimationRandomPlay::OnCreated() {
    // Were the animation created later, its own `Prepare` would restart or stop what begins here.
    anim->Prepare();
    anim->onComplete.Add({this, &SpriteAnimationRandomPlay::OnComplete});
    startDelay > 0 ? PlayAfter(startDelay) : Play();
}

void SpriteAnimationRandomPlay::PlayAfter(float seconds) {
    if (disableOnEnd) anim->Hide();
    CallAfter(seconds, {this, &SpriteAnimationRandomPlay::Play});
}

}  // namespace Zelkin
