#include "core/TransformExtensions.h"

#include "engine/physics/Collider.h"

namespace TransformExtensions {

Vec3 GetCenterPosition(const Object& tf) {
    Ref<engine::Collider> collider = tf.Get<engine::SphereCollider>();
    if (!collider) collider = tf.Get<engine::BoxCollider>();
    return tf.position() + (collider ? collider->center() : Vec3(0));
}

}  // namespace TransformExtensions
