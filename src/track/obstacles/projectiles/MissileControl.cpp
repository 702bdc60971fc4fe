/*
 * Turns the missile once, so Fly then keeps a straight course even if the target moves. A set
 * `target` also makes OnFrame skip Age, which stops the lifetime from counting.
 */
#include "track/obstacles/projectiles/MissileControl.h"

#include "core/space/TransformExtensions.h"
#include "enginekit/space/ColliderExtensions.h"
#include "track/obstacles/movements/ObstacleMovement.h"

void MissileControl::SetTarget(Ref<Object> aim) {
    target = aim;
    engine::SphereCollider& nose = *object().Get<engine::SphereCollider>();
    nose.SetRadius(0.18f);
    ColliderExtensions::SetCenterZ(nose, -0.1f);
    object().SetRotation(RotationFacing(object().position(), TransformExtensions::GetCenterPosition(*aim)));
}
