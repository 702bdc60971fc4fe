// A gimmick that can be driven on: its box slides between two places, and is switched on or off when it arrives.
#pragma once

#include "engine/physics/Collider.h"
#include "track/gimmicks/GimmickBase.h"

class GimmickBlockBase : public GimmickBase {
public:
    void OnCreated() override;

    static void Describe(auto& d) {
        GimmickBase::Describe(d);
        d.Field("colliderMoveAmount", &GimmickBlockBase::colliderMoveAmount);
        d.Field("colliderToggleAfterSecond", &GimmickBlockBase::colliderToggleAfterSecond);
    }

    Vec3 colliderMoveAmount{0};
    float colliderToggleAfterSecond = 0;  // how long the slide lasts; 0 is a jump

protected:
    /// On the way the box is in the opposite of its final state.
    void InitColliderMove(Vec3 center, bool finalState);
    void UpdateCollider();
    void ResetCollider();

    Ref<engine::BoxCollider> compCollider;
    Vec3 colliderPosOrig;

private:
    Vec3 colliderPosFrom, colliderPosTo;
    bool colliderActiveState = false;
};
