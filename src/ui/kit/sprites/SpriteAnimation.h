// A flip book on a flat sprite in the world, and a component that plays one now and then.
#pragma once

#include "engine/render/SpriteRenderer.h"
#include "ui/kit/helpers/RandomReplay.h"
#include "ui/kit/sprites/FramePlayer.h"

namespace Zelkin {

using SpriteAnimationInfo = FrameInfo<std::shared_ptr<engine::FlatSprite>>;

class SpriteAnimation : public FramePlayer<engine::SpriteRenderer, SpriteAnimationInfo> {
public:
    Ref<engine::SpriteRenderer> target() const { return sprTarget; }

    /// Also stops.
    void Reset() override;
    /// Destroys the target's object if that is a `SpriteObject`, and its own otherwise, at once.
    void Dispose();

protected:
    void ShowFrame(int frame) override;
};

class SpriteAnimationRandomPlay : public RandomReplay {
public:
    /// Now, in place of the play that waits.
    void Play();

    Ref<SpriteAnimation> spriteAnimation() const { return anim; }
    Ref<engine::SpriteRenderer> target() const { return anim->target(); }

    void OnCreated() override;

    static void Describe(auto& d) {
        RandomReplay::Describe(d);
        d.Field("anim", &SpriteAnimationRandomPlay::anim);
        d.Field("startDelay", &SpriteAnimationRandomPlay::startDelay);
        d.Field("disableOnEnd", &SpriteAnimationRandomPlay::disableOnEnd);
    }

    Ref<SpriteAnimation> anim;
    float startDelay = 0;       // seconds
    bool disableOnEnd = false;  // hides the animation's object between plays

private:
    void OnComplete() { PlayAfter(RandomPause()); }
    void PlayAfter(float seconds);
};

}  // namespace Zelkin
