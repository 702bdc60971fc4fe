/*
 * Reads and changes an object's pose one axis at a time. Each setter fetches the whole vector,
 * replaces or shifts one component and writes the vector back, since the object is written through
 * whole-vector setters. World and local values have separate functions, and nothing is kept here
 * between calls. Two readers stand beside them, one for clip names and one for a collider's
 * centre.
 */
#include "core/space/TransformExtensions.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/physics/Collider.h"

namespace TransformExtensions {

using engine::WithX, engine::WithY, engine::WithZ;

std::vector<std::string> GetAnimationNames(const Object& tf) {
    std::vector<std::string> names;
    if (Ref<engine::ClipPlayer> player = tf.Get<engine::ClipPlayer>()) {
        for (const engine::ClipState& state : player->states()) names.push_back(state.name());
    }
    return names;
}

// A sphere collider wins over a box when the object has both, and an object with neither gives its
// plain position. At position (10, 0, 5) a centre of (0, 1, 0) gives (10, 1, 5).
Vec3 GetCenterPosition(const Object& tf) {
    Ref<engine::Collider> collider = tf.Get<engine::SphereCollider>();
    if (!collider) collider = tf.Get<engine::BoxCollider>();
    return tf.position() + (collider ? collider->center() : Vec3(0));
}

// `n` replaces the angle outright; the other two are written back as `euler()` has just given
// them.
void SetRotationX(Object& tf, float n) {
    tf.SetEuler(WithX(tf.euler(), n));
}

void SetRotationY(Object& tf, float n) {
    tf.SetEuler(WithY(tf.euler(), n));
}

void SetRotationZ(Object& tf, float n) {
    tf.SetEuler(WithZ(tf.euler(), n));
}

void SetPositionX(Object& tf, float n) {
    tf.SetPosition(WithX(tf.position(), n));
}

void SetPositionY(Object& tf, float n) {
    tf.SetPosition(WithY(tf.position(), n));
}

void SetPositionZ(Object& tf, float n) {
    tf.SetPosition(WithZ(tf.position(), n));
}

// Shifts from the present value, so two calls with 2 move the object by 4.
void AddPositionX(Object& tf, float n) {
    tf.SetPosition(tf.position() + Vec3(n, 0, 0));
}

void AddPositionY(Object& tf, float n) {
    tf.SetPosition(tf.position() + Vec3(0, n, 0));
}

void AddPositionZ(Object& tf, float n) {
    tf.SetPosition(tf.position() + Vec3(0, 0, n));
}

void SetLocalPositionX(Object& tf, float n) {
    tf.SetLocalPosition(WithX(tf.localPosition(), n));
}

void SetLocalPositionY(Object& tf, float n) {
    tf.SetLocalPosition(WithY(tf.localPosition(), n));
}

void SetLocalPositionZ(Object& tf, float n) {
    tf.SetLocalPosition(WithZ(tf.localPosition(), n));
}

void AddLocalPositionX(Object& tf, float n) {
    tf.SetLocalPosition(tf.localPosition() + Vec3(n, 0, 0));
}

void AddLocalPositionY(Object& tf, float n) {
    tf.SetLocalPosition(tf.localPosition() + Vec3(0, n, 0));
}

void AddLocalPositionZ(Object& tf, float n) {
    tf.SetLocalPosition(tf.localPosition() + Vec3(0, 0, n));
}

void SetLocalScaleX(Object& tf, float n) {
    tf.SetLocalScale(WithX(tf.localScale(), n));
}

void SetLocalScaleY(Object& tf, float n) {
    tf.SetLocalScale(WithY(tf.localScale(), n));
}

void SetLocalScaleZ(Object& tf, float n) {
    tf.SetLocalScale(WithZ(tf.localScale(), n));
}

// Adds to the scale instead of multiplying it: a scale of 2 with `n` at 0.5 becomes 2.5.
void AddLocalScaleX(Object& tf, float n) {
    tf.SetLocalScale(tf.localScale() + Vec3(n, 0, 0));
}

void AddLocalScaleY(Object& tf, float n) {
    tf.SetLocalScale(tf.localScale() + Vec3(0, n, 0));
}

void AddLocalScaleZ(Object& tf, float n) {
    tf.SetLocalScale(tf.localScale() + Vec3(0, 0, n));
}

}  // namespace TransformExtensions
