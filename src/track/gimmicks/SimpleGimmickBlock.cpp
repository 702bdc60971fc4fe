/*
 * Plays the clip and shifts the collider on a trigger; Step then destroys the object or resets the
 * collider after its delay.
 */
#include "track/gimmicks/SimpleGimmickBlock.h"

void SimpleGimmickBlock::OnSignTriggerStart() {
    if (started) return;
    Begin();
    anim->Play(animName);
    InitColliderMove(colliderPosOrig + colliderMoveAmount, false);
}

void SimpleGimmickBlock::Step() {
    UpdateCollider();
    if (IsPast(destroyAfterSecond)) object().Destroy();
    if (!IsPast(restoreAfterSecond)) return;
    ResetCollider();
    End();
}
