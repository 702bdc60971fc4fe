// What the flip books of widgets and of flat sprites have in common: a target, a list of frames, and a pace.
#pragma once

#include "engine/object/Object.h"
#include "engine/time/Time.h"
#include "ui/kit/sprites/FlipBook.h"

#include <vector>

namespace Zelkin {

template <class Picture>
struct FrameInfo {
    static void Describe(auto& d) {
        d.Field("frame", &FrameInfo::frame);
        d.Field("duration", &FrameInfo::duration);
    }

    Picture frame;
    float duration = 0;  // seconds, with `useFrameDuration`
};

template <class Target, class Info>
class FramePlayer : public FlipBook {
public:
    void Play() {
        Reset();
        Resume();
    }
    /// Back to the first frame.
    virtual void Reset() {
        if (hasSprite && useFrameDuration) frameTime = TimeOf(0);
        Goto(0);
    }
    void GotoAndStop(int frame) {
        Stop();
        Goto(frame);
    }
    void Show() { object().SetActive(true); }
    void Hide() { object().SetActive(false); }

    int totalFrames() const override { return static_cast<int>(frames.size()); }
    int framesPerSecond() const { return fps; }
    void SetFramesPerSecond(int value) {
        fps = value;
        frameTime = evenTime();
    }
    float animationSpeed() const { return speed; }
    void SetAnimationSpeed(float value) {
        speed = value;
        frameTime = useFrameDuration ? TimeOf(idx) : evenTime();
    }
    bool loop() const { return useLoop; }
    void SetLoop(bool value) { useLoop = value; }
    bool ready() const { return ready_; }

    /// What its creation does, for whoever is created earlier and wants to play it. Only the first call counts.
    void Prepare() {
        if (std::exchange(ready_, true)) return;
        hasSprite = sprTarget && !frames.empty();
        hasAnimation = sprTarget && fps > 0 && frames.size() >= 2;
        frameTime = hasAnimation && useFrameDuration ? TimeOf(0) : evenTime();
        playOnAwake ? Play() : Stop();
    }

    void OnCreated() override { Prepare(); }
    void OnFrame() override {
        if (hasAnimation) Advance(engine::Time::Delta());
    }

    static void Describe(auto& d) {
        FlipBook::Describe(d);
        d.Field("sprTarget", &FramePlayer::sprTarget);
        d.Field("fps", &FramePlayer::fps);
        d.Field("useFrameDuration", &FramePlayer::useFrameDuration);
        d.Field("speed", &FramePlayer::speed);
        d.Field("playOnAwake", &FramePlayer::playOnAwake);
        d.Field("frames", &FramePlayer::frames);
        d.Operation("Play", &FramePlayer::Play);
    }

    Ref<Target> sprTarget;
    int fps = 30;
    bool useFrameDuration = false;  // in place of `fps`
    float speed = 1;
    bool playOnAwake = true;
    std::vector<Info> frames;

    // As it was at its creation: frames that come later play only where there were two already.
    bool hasSprite = false, hasAnimation = false;

protected:
    float TimeOf(int frame) const override {
        if (!useFrameDuration || frame < 0 || frame >= totalFrames()) return frameTime;
        return speed > 0 ? frames[frame].duration / speed : 0;
    }

    bool ready_ = false;

private:
    float evenTime() const { return fps > 0 && speed > 0 ? 1.f / fps / speed : 0; }
};

}  // namespace Zelkin
