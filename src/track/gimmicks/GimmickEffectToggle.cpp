/*
 * Swaps two objects for on and off, ignoring a toggle to the present state or one within
 * `toggleDuration`.
 */
#include "track/gimmicks/GimmickEffectToggle.h"

void GimmickEffectToggle::OnCreated() {
    GimmickBase::OnCreated();
    isOn = onState->activeSelf();
}

void GimmickEffectToggle::OnSignTriggerToggle(bool on) {
    if (on == isOn || started) return;
    isOn = on;
    Begin();
    onState->SetActive(on);
    offState->SetActive(!on);
}

void GimmickEffectToggle::Step() {
    if (elapsed >= toggleDuration) End();
}
