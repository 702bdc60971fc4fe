/*
 * Slides the box from its present centre to a given one as `elapsed` grows. `InitColliderMove`
 * notes both ends, and `UpdateCollider` has to be called repeatedly to carry the box along.
 */
#include "track/gimmicks/GimmickBlockBase.h"

void GimmickBlockBase::OnCreated() {
    GimmickBase::OnCreated();
    compCollider = object().Get<engine::BoxCollider>();
    colliderPosOrig = compCollider->center();
}

void GimmickBlockBase::InitColliderMove(Vec3 center, bool finalState) {
    colliderPosFrom = compCollider->center();
    colliderPosTo = center;
    colliderActiveState = finalState;
    compCollider->SetEnabled(!finalState);
}

void GimmickBlockBase::UpdateCollider() {
    const bool hasArrived = elapsed >= colliderToggleAfterSecond;
    if (hasArrived) compCollider->SetEnabled(colliderActiveState);
    // A duration of 0 has always arrived, so it never divides; 0.5 of 2 seconds gives 0.25.
    const float share = hasArrived ? 1 : elapsed / colliderToggleAfterSecond;
    compCollider->SetCenter(engine::Lerp(colliderPosFrom, colliderPosTo, share));
}

void GimmickBlockBase::ResetCollider() {
    compCollider->SetCenter(colliderPosOrig);
    compCollider->SetEnabled(!colliderActiveState);
}
