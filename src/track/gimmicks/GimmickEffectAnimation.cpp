/*
 * Plays the clip on the first trigger and destroys the object after `destroyAfterSecond`.
 */
#include "track/gimmicks/GimmickEffectAnimation.h"

void GimmickEffectAnimation::OnSignTriggerStart() {
    if (started) return;
    Begin();
    anim->Play(animName);
}

void GimmickEffectAnimation::Step() {
    if (IsPast(destroyAfterSecond)) object().Destroy();
}
