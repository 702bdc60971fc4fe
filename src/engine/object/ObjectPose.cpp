// An object's position, rotation and scale. The world matrix is worked out when it is asked for.
#include "engine/object/Object.h"

namespace engine {
namespace {

// An axis with a zero divisor gives 0 rather than infinity or NaN.
Vec3 DivideOrZero(Vec3 vector, Vec3 by) {
    for (int axis = 0; axis < 3; ++axis) vector[axis] = by[axis] == 0 ? 0 : vector[axis] / by[axis];
    return vector;
}

}  // namespace

void Object::SetLocalPosition(Vec3 position) {
    localPosition_ = position;
    MarkMoved();
}

void Object::SetLocalRotation(Quat rotation) {
    localRotation_ = rotation;
    MarkMoved();
}

void Object::SetLocalScale(Vec3 scale) {
    localScale_ = scale;
    MarkMoved();
}

Quat Object::rotation() const {
    return parent_ ? parent_->rotation() * localRotation_ : localRotation_;
}

Vec3 Object::scale() const {
    // Taking the world rotation off the matrix leaves the scale on its diagonal.
    glm::mat3 unturned = glm::mat3_cast(glm::conjugate(rotation())) * glm::mat3(localToWorld());
    return parent_ ? Vec3(unturned[0].x, unturned[1].y, unturned[2].z) : localScale_;
}

void Object::SetPosition(Vec3 position) {
    SetLocalPosition(parent_ ? parent_->ToLocal(position) : position);
}

void Object::SetRotation(Quat rotation) {
    SetLocalRotation(parent_ ? glm::conjugate(parent_->rotation()) * rotation : rotation);
}

void Object::SetScale(Vec3 worldScale) {
    // With its own scale at 1, `scale()` reads what the parents alone contribute: under a parent
    // of scale 2, a wish for 6 reads 2 and stores 3.
    SetLocalScale(Vec3(1));
    SetLocalScale(DivideOrZero(worldScale, scale()));
}

void Object::LookAt(Vec3 point, Vec3 worldUp) {
    Vec3 direction = Normalized(point - position());
    if (direction != Vec3(0)) SetRotation(LookRotation(direction, worldUp));
}

Vec3 Object::ToLocal(Vec3 worldPoint) const {
    // Undoes the pose from the root downwards: move, turn, then scale, the reverse of
    // `UpdatePose`.
    Vec3 inParent = parent_ ? parent_->ToLocal(worldPoint) : worldPoint;
    return DivideOrZero(glm::conjugate(localRotation_) * (inParent - localPosition_), localScale_);
}

void Object::MarkMoved() {
    // A stale object has only stale ones below it, so the walk can end here. `OnMoved` is not
    // called again until the matrix has been read.
    if (poseIsStale_) return;
    poseIsStale_ = true;
    for (const auto& component : components_) component->OnMoved();
    for (const auto& child : children_) child->MarkMoved();
}

void Object::UpdatePose() const {
    Mat4 local = glm::mat4_cast(localRotation_);
    for (int axis = 0; axis < 3; ++axis) local[axis] *= localScale_[axis];
    local[3] = Vec4(localPosition_, 1);
    // Reading the parent's matrix refreshes it first, so no object is fresh below a stale one.
    localToWorld_ = parent_ ? parent_->localToWorld() * local : local;
    poseIsStale_ = false;
}

}  // namespace engine
