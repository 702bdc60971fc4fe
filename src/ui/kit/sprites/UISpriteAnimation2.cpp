/*
 * Steps through a list of sprite names at a pace taken anew from `framesPerSecond` on every frame.
 */
#include "ui/kit/sprites/UISpriteAnimation2.h"

#include "engine/time/Time.h"
#include "ui/kit/helpers/WidgetExtension.h"

namespace Zelkin {

void UISpriteAnimation2::ResetToBeginning() {
    Goto(0);
    Resume();
}

void UISpriteAnimation2::OnCreated() {
    RebuildSpriteList();
    Resume();
}

void UISpriteAnimation2::OnFrame() {
    if (totalFrames() < 2 || framesPerSecond <= 0) return;
    frameTime = 1.f / framesPerSecond;
    // A long stall counts as one second, so 30 frames a second turn about 30 pages at most.
    Advance(std::min(engine::Time::Delta(engine::Clock::real), 1.f));
}

void UISpriteAnimation2::ShowFrame(int frame) {
    WidgetExtension::ChangeSprite(*object().Get<engine::Sprite>(), spriteNames_[frame], useSnap);
}

}  // namespace Zelkin
