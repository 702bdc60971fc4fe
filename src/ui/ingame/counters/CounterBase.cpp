#include "ui/ingame/counters/CounterBase.h"

#include "engine/animation/ClipPlayer.h"
#include "scenes/animation/AnimationExtensions.h"

void CounterBase::Play() {
    animCounter->Stop();
    animCounter->Play();
    animCounter->Sample();  // or the end of the last count would show for a frame
    isCounting_ = true;
}

void CounterBase::OnCreated() {
    AnimationExtensions::SetSpeed(animCounter, Speed);
    animCounter->Stop();
}

void CounterBase::OnFrame() {
    if (!isCounting_ || animCounter->isPlaying()) return;
    isCounting_ = false;
    onClose();
}
