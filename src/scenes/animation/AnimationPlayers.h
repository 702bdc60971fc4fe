// Two ways for a template to start its clips other than at once.
#pragma once

#include "Common.h"
#include "engine/animation/ClipPlayer.h"

/// Plays the default clip some time after the object is first shown.
class AnimationPlayerWithDelay : public Component {
public:
    void PlayAni() { ani->Play(); }

    void OnFirstFrame() override {
        engine::Routines::After(engine::Seconds(delay), {this, &AnimationPlayerWithDelay::PlayAni});
    }

    static void Describe(auto& d) {
        d.Field("delay", &AnimationPlayerWithDelay::delay);
        d.Field("ani", &AnimationPlayerWithDelay::ani);
    }

    float delay = 0;  // seconds
    Ref<engine::ClipPlayer> ani;
};

/// Plays a named clip when the object is first shown, and takes its pose at once.
class AnimationPlayerWithStop : public Component {
public:
    void OnFirstFrame() override {
        ani->Play(cut);
        ani->Sample();
    }

    static void Describe(auto& d) {
        d.Field("cut", &AnimationPlayerWithStop::cut);
        d.Field("ani", &AnimationPlayerWithStop::ani);
    }

    std::string cut;
    Ref<engine::ClipPlayer> ani;
};
