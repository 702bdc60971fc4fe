/*
 * Fills the frame list with sprite names and shows them on the widget; a new prefix rebuilds the
 * list, then restarts from frame 0.
 */
#include "ui/kit/sprites/UISpriteAnimationEx.h"

namespace Zelkin {

void UISpriteAnimationEx::Reset() {
    FramePlayer::Reset();
    Resume();
}

void UISpriteAnimationEx::GotoAndStop(int frame) {
    // `ShowFrame` reads `useSnap`, so it is off while this one frame is shown and then put back.
    const bool snaps = std::exchange(useSnap, false);
    FramePlayer::GotoAndStop(frame);
    useSnap = snaps;
}

void UISpriteAnimationEx::SetNamePrefix(const std::string& prefix) {
    if (prefix == framePrefix) return;
    framePrefix = prefix;
    RebuildFrames();
    Reset();
}

void UISpriteAnimationEx::RebuildFrames(float defaultDuration) {
    frames.clear();
    if (!sprTarget) return;
    for (const std::string& name : engine::SpriteArt::Names(framePrefix)) frames.push_back({name, defaultDuration});
}

void UISpriteAnimationEx::ShowFrame(int frame) {
    if (!hasSprite || !sprTarget) return;
    if (sprTarget->SetSpriteName(frames[frame].frame) && useSnap) sprTarget->SizeToPicture();
}

}  // namespace Zelkin
