/*
 * Supplies the flip book with its pace and puts each picture's name on the sprite.
 */
#include "ui/widgets/small/UISpriteAnimation2.h"

void UISpriteAnimation2::Reset() {
    Goto(0);
    Resume();
}

void UISpriteAnimation2::OnCreated() {
    if (playOnAwake) Reset();
    ready_ = true;
}

void UISpriteAnimation2::OnFrame() {
    if (!sprTarget || fps <= 0 || frames.size() < 2) return;
    // Worked out anew each frame, so `fps` may change during play.
    frameTime = 1 / fps;
    Advance(engine::Time::Delta());
}

void UISpriteAnimation2::ShowFrame(int frame) {
    if (!sprTarget) return;
    sprTarget->SetSpriteName(frames[frame]);
    if (useSnap) sprTarget->SizeToPicture();
}
