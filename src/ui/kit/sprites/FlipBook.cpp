/*
 * A subclass feeds seconds to `Advance`, which turns them into steps of `idx` and has `ShowFrame`
 * draw the frames.
 */
#include "ui/kit/sprites/FlipBook.h"

namespace Zelkin {

void FlipBook::Advance(float seconds) {
    if (!isPlaying_ || !(frameTime > 0) || totalFrames() == 0) return;
    deltaTime += seconds;
    // With 0.25 s gathered and frames of 0.1 s, two pages turn and 0.05 s is kept.
    while (frameTime > 0 && deltaTime > frameTime) {
        deltaTime -= frameTime;
        if (++idx >= totalFrames() || idx < 0) {
            idx = 0;
            isPlaying_ = useLoop;
            onComplete.Notify();
            if (!isAlive() || idx >= totalFrames()) return;  // a listener may do anything
        }
        frameTime = TimeOf(idx);
        if (isPlaying_) ShowFrame(idx);
    }
}

void FlipBook::Goto(int frame) {
    if (frame >= 0 && frame < totalFrames()) ShowFrame(frame);
    deltaTime = 0;
    idx = frame;
}

}  // namespace Zelkin
