// Changes one axis of an object's pose and leaves the others: `TransformExtensions::SetPositionY(car, 0)`.
#pragma once

#include "core/space/SceneObjectExtensions.h"

#include <string>
#include <vector>

namespace TransformExtensions {

using SceneObjectExtensions::GetOrAddComponent;
using SceneObjectExtensions::Has, SceneObjectExtensions::Get, SceneObjectExtensions::GetAll;

/// The clips of the object's clip player, in its order; none without one.
std::vector<std::string> GetAnimationNames(const Object& tf);

/// The world position plus the centre of the sphere collider, or else of the box collider, neither turned nor scaled.
Vec3 GetCenterPosition(const Object& tf);

void SetRotationX(Object& tf, float n);
void SetRotationY(Object& tf, float n);
void SetRotationZ(Object& tf, float n);

void SetPositionX(Object& tf, float n);
void SetPositionY(Object& tf, float n);
void SetPositionZ(Object& tf, float n);
void AddPositionX(Object& tf, float n);
void AddPositionY(Object& tf, float n);
void AddPositionZ(Object& tf, float n);

void SetLocalPositionX(Object& tf, float n);
void SetLocalPositionY(Object& tf, float n);
void SetLocalPositionZ(Object& tf, float n);
void AddLocalPositionX(Object& tf, float n);
void AddLocalPositionY(Object& tf, float n);
void AddLocalPositionZ(Object& tf, float n);

void SetLocalScaleX(Object& tf, float n);
void SetLocalScaleY(Object& tf, float n);
void SetLocalScaleZ(Object& tf, float n);
void AddLocalScaleX(Object& tf, float n);
void AddLocalScaleY(Object& tf, float n);
void AddLocalScaleZ(Object& tf, float n);

}  // namespace TransformExtensions
