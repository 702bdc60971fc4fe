// Shows a list of sprites one after the other, like a flip book.
#pragma once

#include "Common.h"
#include "engine/ui/Sprite.h"

#include <string>
#include <vector>

class UISpriteAnimation2 : public Component {
public:
    /// Both play from the first frame.
    void Reset();
    void Play() { Reset(); }
    void Stop() { isPlaying_ = false; }
    void Pause() { Stop(); }
    void Resume() { isPlaying_ = true; }

    bool ready() const { return ready_; }
    bool isPlaying() const { return isPlaying_; }

    void OnCreated() override;
    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("sprTarget", &UISpriteAnimation2::sprTarget);
        d.Field("fps", &UISpriteAnimation2::fps);
        d.Field("useLoop", &UISpriteAnimation2::useLoop);
        d.Field("useSnap", &UISpriteAnimation2::useSnap);
        d.Field("playOnAwake", &UISpriteAnimation2::playOnAwake);
        d.Field("frames", &UISpriteAnimation2::frames);
    }

    Ref<engine::Sprite> sprTarget;
    float fps = 30;
    bool useLoop = true;  // otherwise it stays on its last frame
    bool useSnap = true;  // the sprite takes each picture's size
    bool playOnAwake = true;
    std::vector<std::string> frames;
    Listeners<> onComplete;  // after every run through the frames

private:
    void ShowFrame();

    bool ready_ = false;
    bool isPlaying_ = false;
    float deltaTime_ = 0;  // seconds for which this frame has shown
    size_t idx_ = 0;
};
