/*
 * Swaps the two state objects and slides the collider on a toggle that differs from the present
 * state; toggles that come before Step ends the run are dropped, not queued.
 */
#include "track/gimmicks/SwitchGimmickBlock.h"

void SwitchGimmickBlock::OnCreated() {
    GimmickBlockBase::OnCreated();
    isOn = onState->activeSelf();
}

void SwitchGimmickBlock::OnSignTriggerToggle(bool on) {
    if (on == isOn || started) return;
    isOn = on;
    Begin();
    onState->SetActive(on);
    offState->SetActive(!on);
    InitColliderMove(on ? colliderPosOrig : colliderPosOrig + colliderMoveAmount, on);
    if (on && !hasActiveDuration) compCollider->SetEnabled(true);
}

void SwitchGimmickBlock::Step() {
    UpdateCollider();
    if (elapsed >= toggleDuration) End();
}
