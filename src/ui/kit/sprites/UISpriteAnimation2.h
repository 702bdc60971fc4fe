// The plainest flip book: the sprite beside it runs through all sprites of a prefix. It keeps real time, so it goes on
// while all else stands still.
#pragma once

#include "engine/ui/Sprite.h"
#include "ui/kit/sprites/FlipBook.h"

namespace Zelkin {

class UISpriteAnimation2 : public FlipBook {
public:
    /// Plays from the first frame.
    void ResetToBeginning();
    /// After a change of `namePrefix`.
    void RebuildSpriteList() { spriteNames_ = engine::SpriteArt::Names(namePrefix); }
    void ClearEventHandles() { onComplete.Clear(); }

    int totalFrames() const override { return static_cast<int>(spriteNames_.size()); }

    void OnCreated() override;
    void OnFrame() override;

    static void Describe(auto& d) {
        FlipBook::Describe(d);
        d.Field("framesPerSecond", &UISpriteAnimation2::framesPerSecond);
        d.Field("namePrefix", &UISpriteAnimation2::namePrefix);
        d.Field("useSnap", &UISpriteAnimation2::useSnap);
    }

    int framesPerSecond = 30;
    std::string namePrefix;
    bool useSnap = true;  // the widget takes each picture's size

protected:
    void ShowFrame(int frame) override;

private:
    std::vector<std::string> spriteNames_;
};

}  // namespace Zelkin
