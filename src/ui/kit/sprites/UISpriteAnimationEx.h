// A flip book on a sprite widget. Its frames are names of sprites, listed or found by how they begin.
#pragma once

#include "engine/ui/Sprite.h"
#include "ui/kit/sprites/FramePlayer.h"

namespace Zelkin {

using UISpriteAnimationInfo = FrameInfo<std::string>;

class UISpriteAnimationEx : public FramePlayer<engine::Sprite, UISpriteAnimationInfo> {
public:
    /// Also plays.
    void Reset() override;
    /// The widget keeps its size, whatever `useSnap` says.
    void GotoAndStop(int frame);

    const std::string& namePrefix() const { return framePrefix; }
    /// Another prefix gets its frames, and plays them.
    void SetNamePrefix(const std::string& prefix);
    /// All sprites whose names begin with the prefix, in the order of their names.
    void RebuildFrames(float defaultDuration = 0.1f);

    static void Describe(auto& d) {
        FramePlayer::Describe(d);
        d.Field("useSnap", &UISpriteAnimationEx::useSnap);
        d.Field("framePrefix", &UISpriteAnimationEx::framePrefix);
    }

    bool useSnap = true;  // the widget takes each picture's size
    std::string framePrefix;

protected:
    void ShowFrame(int frame) override;
};

}  // namespace Zelkin
