/*
 * Plays one clip when triggered and, `delay` seconds later, either destroys the object or returns
 * to the idle clip and accepts triggers again.
 */
#include "track/gimmicks/GimmickEffectAnimationState.h"

void GimmickEffectAnimationState::OnSignTriggerStart() {
    if (started) return;
    Begin();
    anim->Stop(false);
    anim->Play(playAnimName);
}

void GimmickEffectAnimationState::Step() {
    if (!IsPast(delay)) return;
    if (actionAfterPlay == TYPE_ACTION_AFTER_PLAY::destroy) object().Destroy();
    if (actionAfterPlay != TYPE_ACTION_AFTER_PLAY::idle) return;
    anim->Stop(false);
    anim->Play(idleAnimName);
    End();
}
