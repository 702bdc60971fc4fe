/*
 * Runs a gimmick's clock: `Begin` zeroes `elapsed` and enables the frame step, each frame adds its
 * time before calling `Step`, and `End` disables it again.
 */
#include "track/gimmicks/GimmickBase.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "scenes/animation/CTSDeltaTimer.h"

void GimmickBase::OnCreated() {
    SetEnabled(false);
    G.DispatchEvent(EventCreator::InitGimmick(std::vector{sfxEffect}));
}

void GimmickBase::OnFrame() {
    elapsed += CTSDeltaTimer::deltaTime();
    Step();
}

void GimmickBase::Begin() {
    elapsed = 0;
    SetEnabled(started = true);
}

void GimmickBase::End() {
    SetEnabled(started = false);
}
