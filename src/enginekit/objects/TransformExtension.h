// The library's helpers for an object's pose, with its look-ups and switches. Here `SetLayer` reaches inactive parts
// too, and the switches go by whether the object is active in the hierarchy.
#pragma once

#include "core/space/TransformExtensions.h"
#include "enginekit/objects/SceneObjectExtension.h"

namespace Zelkin::TransformExtension {

using namespace ComponentExtension;
using SceneObjectExtension::FindSceneObject, SceneObjectExtension::GetFullName;
using SceneObjectExtensions::SetLayer;
using TransformExtensions::GetAnimationNames, TransformExtensions::GetCenterPosition;

using TransformExtensions::AddLocalPositionX, TransformExtensions::AddLocalPositionY,
    TransformExtensions::AddLocalPositionZ;
using TransformExtensions::AddLocalScaleX, TransformExtensions::AddLocalScaleY, TransformExtensions::AddLocalScaleZ;
using TransformExtensions::AddPositionX, TransformExtensions::AddPositionY, TransformExtensions::AddPositionZ;
using TransformExtensions::SetLocalPositionX, TransformExtensions::SetLocalPositionY,
    TransformExtensions::SetLocalPositionZ;
using TransformExtensions::SetLocalScaleX, TransformExtensions::SetLocalScaleY, TransformExtensions::SetLocalScaleZ;
using TransformExtensions::SetPositionX, TransformExtensions::SetPositionY, TransformExtensions::SetPositionZ;
using TransformExtensions::SetRotationX, TransformExtensions::SetRotationY, TransformExtensions::SetRotationZ;

void AddPosition(Object& tf, Vec3 v);
void AddLocalPosition(Object& tf, Vec3 v);
void AddLocalScale(Object& tf, Vec3 v);

/// The rotation that would face the point; no rotation at all for a point nearer than about a third of a unit.
Quat LookRotation(const Object& tf, Vec3 targetPos);
/// The pivot is in the parent's space. The position follows the change of the x scale, which must not be 0.
void ScaleAround(Object& tf, Vec3 pivot, Vec3 scale);

void ToggleActive(Object& tf, bool active);
void ToggleActive(Object& tf);
void Flush(Object& tf);
void ToggleItems(const std::vector<Ref<Object>>& items, int index, bool onlyOne = false, bool reversed = false);

}  // namespace Zelkin::TransformExtension
