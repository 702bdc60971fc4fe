#include "ui/widgets/small/UISpriteAnimation2.h"

void UISpriteAnimation2::Reset() {
    deltaTime_ = idx_ = 0;
    isPlaying_ = true;
    if (sprTarget && !frames.empty()) ShowFrame();
}

void UISpriteAnimation2::OnCreated() {
    if (playOnAwake) Reset();
    ready_ = true;
}

void UISpriteAnimation2::OnFrame() {
    if (!isPlaying_ || !sprTarget || fps <= 0 || frames.size() < 2) return;
    deltaTime_ += engine::Time::Delta();
    while (isPlaying_ && deltaTime_ > 1 / fps) {
        deltaTime_ -= 1 / fps;
        if (++idx_ >= frames.size()) {
            idx_ = 0;
            isPlaying_ = useLoop;
            onComplete.Notify();
        }
        if (isPlaying_) ShowFrame();
    }
}

void UISpriteAnimation2::ShowFrame() {
    sprTarget->SetSpriteName(frames[idx_]);
    if (useSnap) sprTarget->SizeToPicture();
}
