/*
 * Moves, scales and turns objects, and switches them on and off. The Add functions read the
 * present value and write back the sum, so repeated calls add up. The switches all end in the
 * two-argument ToggleActive, which acts only on a difference.
 */
#include "enginekit/objects/TransformExtension.h"

namespace Zelkin::TransformExtension {

void AddPosition(Object& tf, Vec3 v) {
    tf.SetPosition(tf.position() + v);
}

void AddLocalPosition(Object& tf, Vec3 v) {
    tf.SetLocalPosition(tf.localPosition() + v);
}

void AddLocalScale(Object& tf, Vec3 v) {
    tf.SetLocalScale(tf.localScale() + v);
}

Quat LookRotation(const Object& tf, Vec3 targetPos) {
    // The squared length is compared: a point 0.3 away gives 0.09 and no rotation, one 0.4 away
    // gives 0.16 and is faced.
    Vec3 way = targetPos - tf.position();
    return dot(way, way) > 0.1f ? engine::LookRotation(way, tf.up()) : Quat();
}

void ScaleAround(Object& tf, Vec3 pivot, Vec3 scale) {
    // Taken before the new scale is set, or it would be 1. From scale 2 to 4 with the pivot at 1,
    // a position of 3 moves to 5.
    float ratio = scale.x / tf.localScale().x;
    tf.SetLocalScale(scale);
    tf.SetLocalPosition(pivot + (tf.localPosition() - pivot) * ratio);
}

void ToggleActive(Object& tf, bool active) {
    if (tf.activeInHierarchy() != active) SceneObjectExtension::ToggleActive(tf, active);
}

void ToggleActive(Object& tf) {
    ToggleActive(tf, !tf.activeInHierarchy());
}

// An object that was inactive skips the first step and is asked to switch on by the second.
void Flush(Object& tf) {
    ToggleActive(tf, false);
    ToggleActive(tf, true);
}

void ToggleItems(const std::vector<Ref<Object>>& items, int index, bool onlyOne, bool reversed) {
    for (int i = 0; const auto& item : items) ToggleActive(*item, internal::ShowsItem(i++, index, onlyOne, reversed));
}

}  // namespace Zelkin::TransformExtension
