// The shapes by which objects block cars, stop rays and set off triggers. All that is set here may change at any time,
// inside a trigger report too.
#pragma once

#include "engine/object/Object.h"
#include "engine/physics/Volume.h"

#include <vector>

namespace engine {

class Collider : public Component {
public:
    /// A trigger blocks nothing and stops no ray; it reports what overlaps it (see `TriggerListener`).
    bool isTrigger() const { return isTrigger_; }
    void SetTrigger(bool isTrigger) { Change(isTrigger_, isTrigger); }
    Vec3 center() const { return center_; }
    void SetCenter(Vec3 center) { Change(center_, center); }

    /// In the world, whether the collider is switched on or not.
    virtual Volume volume() const = 0;
    Bounds bounds() const { return volume().bounds(); }

    void OnEnabled() final;
    void OnDisabled() final;
    void OnMoved() noexcept final;

    static void Describe(auto& d) {
        d.Field("isTrigger", &Collider::isTrigger_);
        d.Field("center", &Collider::center_);
    }

protected:
    template <class T>
    void Change(T& field, const T& value) {
        field = value;
        OnMoved();
    }

private:
    friend class ColliderGrid;
    friend class Triggers;

    bool isTrigger_ = false;
    Vec3 center_{0};

    int entry_ = -1;  // in the grid
    std::vector<Collider*> touching_;
};

class BoxCollider : public Collider {
public:
    Vec3 size() const { return size_; }
    void SetSize(Vec3 size) { Change(size_, size); }
    /// About its centre. This is how a level road block carries a slope.
    Quat rotation() const { return rotation_; }
    void SetRotation(Quat rotation) { Change(rotation_, rotation); }
    /// Takes the shape of local bounds, such as a mesh's.
    void Fit(const Bounds& bounds);

    Volume volume() const override;

    static void Describe(auto& d) {
        Collider::Describe(d);
        d.Field("size", &BoxCollider::size_);
        d.Field("rotation", &BoxCollider::rotation_);
    }

private:
    Vec3 size_{1};
    Quat rotation_;
};

class SphereCollider : public Collider {
public:
    /// Grows with the largest of the object's scales.
    float radius() const { return radius_; }
    void SetRadius(float radius) { Change(radius_, radius); }

    Volume volume() const override;

    static void Describe(auto& d) {
        Collider::Describe(d);
        d.Field("radius", &SphereCollider::radius_);
    }

private:
    float radius_ = 0.5f;
};

}  // namespace engine
