// Shows a list of sprites one after the other, like a flip book.
#pragma once

#include "engine/ui/Sprite.h"
#include "ui/kit/sprites/FlipBook.h"

#include <string>
#include <vector>

class UISpriteAnimation2 : public Zelkin::FlipBook {
public:
    /// Both play from the first frame.
    void Reset();
    void Play() { Reset(); }

    bool ready() const { return ready_; }
    int totalFrames() const override { return static_cast<int>(frames.size()); }

    void OnCreated() override;
    void OnFrame() override;

    static void Describe(auto& d) {
        FlipBook::Describe(d);
        d.Field("sprTarget", &UISpriteAnimation2::sprTarget);
        d.Field("fps", &UISpriteAnimation2::fps);
        d.Field("useSnap", &UISpriteAnimation2::useSnap);
        d.Field("playOnAwake", &UISpriteAnimation2::playOnAwake);
        d.Field("frames", &UISpriteAnimation2::frames);
    }

    Ref<engine::Sprite> sprTarget;
    float fps = 30;
    bool useSnap = true;  // the sprite takes each picture's size
    bool playOnAwake = true;
    std::vector<std::string> frames;

protected:
    void ShowFrame(int frame) override;

private:
    bool ready_ = false;
};
