// A projectile that can be aimed, once; then it flies until it hits something.
#pragma once

#include "track/obstacles/projectiles/BulletControlBase.h"

class MissileControl : public BulletControlBase {
public:
    /// At the centre of the object's sphere collider, where that is now.
    void SetTarget(Ref<Object> aim);

    void OnFrame() override {
        if (target || Age()) Fly();
    }

    Ref<Object> target;
};
