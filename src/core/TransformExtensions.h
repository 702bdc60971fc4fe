// Changes one axis of an object's pose and leaves the others: `TransformExtensions::SetPositionY(car, 0)`.
#pragma once

#include "core/SceneObjectExtensions.h"

#include <string>
#include <vector>

namespace TransformExtensions {

using SceneObjectExtensions::GetOrAddComponent;
using SceneObjectExtensions::Has, SceneObjectExtensions::Get, SceneObjectExtensions::GetAll;

/// The clips of the object's clip player, in its order; none without one.
std::vector<std::string> GetAnimationNames(const Object& tf);

/// The world position plus the centre of the sphere collider, or else of the box collider, neither turned nor scaled.
Vec3 GetCenterPosition(const Object& tf);

struct PoseVector {
    Vec3 (Object::*get)() const;
    void (Object::*set)(Vec3);
};

inline constexpr PoseVector Rotation{&Object::euler, &Object::SetEuler};
inline constexpr PoseVector Position{&Object::position, &Object::SetPosition};
inline constexpr PoseVector LocalPosition{&Object::localPosition, &Object::SetLocalPosition};
inline constexpr PoseVector LocalScale{&Object::localScale, &Object::SetLocalScale};

template <bool adds>
struct AxisChange {
    void operator()(Object& tf, float n) const {
        Vec3 value = (tf.*vector.get)();
        value[axis] = adds ? value[axis] + n : n;
        (tf.*vector.set)(value);
    }

    PoseVector vector;
    int axis;
};

using SetAxis = AxisChange<false>;
using AddAxis = AxisChange<true>;

inline constexpr SetAxis SetRotationX{Rotation, 0}, SetRotationY{Rotation, 1}, SetRotationZ{Rotation, 2};
inline constexpr SetAxis SetPositionX{Position, 0}, SetPositionY{Position, 1}, SetPositionZ{Position, 2};
inline constexpr AddAxis AddPositionX{Position, 0}, AddPositionY{Position, 1}, AddPositionZ{Position, 2};
inline constexpr SetAxis SetLocalPositionX{LocalPosition, 0}, SetLocalPositionY{LocalPosition, 1},
    SetLocalPositionZ{LocalPosition, 2};
inline constexpr AddAxis AddLocalPositionX{LocalPosition, 0}, AddLocalPositionY{LocalPosition, 1},
    AddLocalPositionZ{LocalPosition, 2};
inline constexpr SetAxis SetLocalScaleX{LocalScale, 0}, SetLocalScaleY{LocalScale, 1}, SetLocalScaleZ{LocalScale, 2};
inline constexpr AddAxis AddLocalScaleX{LocalScale, 0}, AddLocalScaleY{LocalScale, 1}, AddLocalScaleZ{LocalScale, 2};

}  // namespace TransformExtensions
