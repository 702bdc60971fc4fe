/*
 * Reads names and positions off a scene object's components, returning nothing extra when the
 * component is absent.
 */
#include "core/TransformExtensions.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/physics/Collider.h"

namespace TransformExtensions {

std::vector<std::string> GetAnimationNames(const Object& tf) {
    std::vector<std::string> names;
    if (Ref<engine::ClipPlayer> player = tf.Get<engine::ClipPlayer>()) {
        for (const engine::ClipState& state : player->states()) names.push_back(state.name());
    }
    return names;
}

// Without either collider the offset is zero, so the result is the object's own position.
Vec3 GetCenterPosition(const Object& tf) {
    Ref<engine::Collider> collider = tf.Get<engine::SphereCollider>();
    if (!collider) collider = tf.Get<engine::BoxCollider>();
    return tf.position() + (collider ? collider->center() : Vec3(0));
}

}  // namespace TransformExtensions
