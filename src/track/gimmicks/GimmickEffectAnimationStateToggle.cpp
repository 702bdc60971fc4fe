/*
 * Plays the clip for the requested state and ignores further toggles until `toggleDuration` has
 * passed.
 */
#include "track/gimmicks/GimmickEffectAnimationStateToggle.h"

void GimmickEffectAnimationStateToggle::OnSignTriggerToggle(bool on) {
    if (started) return;
    Begin();
    anim->Stop(false);
    anim->Play(on ? onState : offState);
}

void GimmickEffectAnimationStateToggle::Step() {
    if (elapsed >= toggleDuration) End();
}
